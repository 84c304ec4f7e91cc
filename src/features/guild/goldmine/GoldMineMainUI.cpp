/*
 * Shows the mines of one player at a time, the player's own or those of someone picked from the
 * row of heads. m_userId names whose they are, and refreshMines sets it and redraws cards,
 * defenders, texts and button from what GoldMineMgr holds. Requests go out beside that, and their
 * answers come back as OBS_ calls that redraw, so the data at hand shows first and fresh data
 * replaces it. Changed defenders are uploaded when the window is left or shown again.
 */
#include "features/guild/goldmine/GoldMineMainUI.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/ListView.h"
#include "features/characters/lists/PlayerHeadListNode.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/goldmine/GoldMineChooseRoleNode.h"
#include "features/guild/goldmine/GoldMineLogLayer.h"
#include "features/guild/goldmine/GoldMineMineNode.h"
#include "modes/pvp/ArenaEntry.h"
#include "player/notices/RecordViews.h"
#include "server/transport/AskedUnseen.h"

namespace Orvanta {

namespace {

const FollowsRecord<GoldMineMainUI> kFollows(&GoldMineMainUI::askAnew);

GoldMineMgr& mines() {
    return *GoldMineMgr::getInstance();
}

}  // namespace

bool GoldMineMainUI::init() {
    ListView* list = nullptr;
    const bool isBuilt =
        initWithLayout("UI/GoldMine/GoldMineMainLayer.csb",
                       {
                           bind("listview", list),
                           bind("player-head", m_heads),
                           bind("chooseRoleNode", m_defenders),
                           bind("logBtn", m_logBtn),
                           labelledButton("logBtn", "id_mine_log", ButtonWithLabel::ColorType::gold,
                                          [this] { onLogBtnClicked(); }),
                           onTap("closeBtn", [this] { closeIfOnTop(); }),
                       });
    if (!isBuilt) return false;
    // The cards are made once and reused for each player; refreshMines hides those without a mine.
    for (GoldMineMineNode*& card : m_cards) {
        card = GoldMineMineNode::create();
        if (!card) return false;
        list->pushBackCustomItem(card);
    }
    // The heads must be there before refreshMines selects one of them.
    refreshHeads();
    refreshMines("");
    m_heads->m_headCallback = [this](Text userId) { onPlayerHeadSelected(userId); };
    return true;
}

void GoldMineMainUI::onEnter() {
    ObservesGoldMine<ObservesOnStage<ModuleUI, FriendMgr, IFriendObserver>>::onEnter();
    // No callback is needed, as the answer arrives in OBS_OnGetFriendList.
    if (!FriendMgr::getInstance()->m_isListLoaded) FriendMgr::getInstance()->getFriendList(nullptr);
    // Steals and forced work are fought in the arena.
    resyncPvpCharMap();
    scheduleUpdate();
}

void GoldMineMainUI::onExit() {
    unscheduleUpdate();
    // The last chance to send the defenders that were changed while the window was open.
    mines().reqUploadDefendDataIfNeed();
    ObservesGoldMine<ObservesOnStage<ModuleUI, FriendMgr, IFriendObserver>>::onExit();
}

void GoldMineMainUI::onReShow() {
    mines().reqUploadDefendDataIfNeed();
}

void GoldMineMainUI::update(float dt) {
    // Called each frame, but the cards are renewed only when m_second says so.
    if (m_second.update(dt)) updateWorking();
}

void GoldMineMainUI::refreshMines(Text userId) {
    // A former friend's can't be visited any more.
    m_userId = GoldMineMgr::isKnown(userId) ? userId : "";
    const GoldMines& shown = mines().getMineDatas(m_userId);
    // Cards and mines are walked in step. With two mines the first two cards get their ids and
    // later ones are hidden; the iterator moves only for a visible card, so it can't pass the end.
    auto mine = shown.begin();
    for (GoldMineMineNode* card : m_cards) {
        card->setVisible(mine != shown.end());
        if (card->isVisible()) card->refreshUI(m_userId, (mine++)->first);
    }
    // Uses m_userId, not the argument, so that an unknown player's head isn't selected.
    m_heads->selectPlayer(m_userId);
    m_defenders->refreshUI(m_userId);
    refreshDesc();
    refreshName();
    refreshBtns();
}

void GoldMineMainUI::refreshHeads() {
    m_heads->refreshUI(getHeadViewModels());
}

std::vector<PlayerHeadListModel> GoldMineMainUI::getHeadViewModels() {
    std::vector<PlayerHeadListModel> models;
    for (const GoldMineOnlineMiniData& player : GoldMineMgr::getOnlineMiniData())
        models.push_back({player.userId, player.headIcon, getNoname(player.name)});
    return models;
}

void GoldMineMainUI::updateWorking() {
    for (GoldMineMineNode* card : m_cards)
        if (card->isVisible()) card->updateWorking();
}

void GoldMineMainUI::refreshDesc() {
    bindChildren(
        m_rootNode,
        {showText("desc-label", isHome() ? localized("id_mine_set_defender_tip")
                                         : localized("id_mine_left_steal_%d", mines().getLeftStealCount()))});
}

void GoldMineMainUI::refreshName() {
    const std::string owner = isHome() ? localized("id_wo") : getNoname(GoldMineMgr::findName(m_userId));
    bindChildren(m_rootNode, {showText("name-label", localized("id_mine_dekk_%s", withoutMarkup(owner)))});
}

void GoldMineMainUI::refreshBtns() {
    // One button does two jobs, so its label must follow the same isHome test as onLogBtnClicked.
    m_logBtn->setBtnLabelString(localized(isHome() ? "id_mine_log" : "id_mine_gohome"));
}

void GoldMineMainUI::onLogBtnClicked() {
    isHome() ? showLog() : goHome();
}

void GoldMineMainUI::showLog() {
    // Only the top window opens the log, so a second tap can't stack another one.
    GoldMineLogLayer* log = isOnTop() ? GoldMineLogLayer::create() : nullptr;
    if (!log) return;
    // Lines already known show at once; the log asks for newer ones when it enters.
    log->refreshUI(mines().getLogDatas(m_userId));
    addModuleUI(log);
}

void GoldMineMainUI::onPlayerHeadSelected(Text userId) {
    if (GoldMineMgr::isSelf(userId))
        mines().reqSelfMineData(false, nullptr);
    else
        mines().reqOnlineMineData(userId, nullptr);
    // Doesn't wait for the answer: the window changes player now and is drawn again when the data
    // arrives.
    refreshMines(userId);
}

void GoldMineMainUI::askAnew() {
    if (isHome()) return onPlayerHeadSelected(m_userId);
    // The steals that are left today are the player's own.
    mines().reqOnlineMineData(m_userId, [](bool) {
        // Needs a name: a temporary would be gone before the request below is made.
        const AskedUnseen nobodyWaits;
        mines().reqSelfMineData(true, nullptr);
    });
}

void GoldMineMainUI::OBS_OnGetFriendList(bool isOk, const Players&) {
    if (!isOk) return;
    refreshHeads();
    refreshMines(m_userId);
}

void GoldMineMainUI::OBS_OnDelFriend(Text, bool isOk, Text) {
    // Heads and mines are drawn anew as for a whole list. If the removed friend was being visited,
    // refreshMines goes back to the player's own mines.
    OBS_OnGetFriendList(isOk, {});
}

void GoldMineMainUI::OBS_OnAddFriend(Text account, bool isOk, Text) {
    if (!isOk) return;
    // Adds one head instead of building the row again. An account that getHeadViewModels doesn't
    // list gets none.
    for (const PlayerHeadListModel& model : getHeadViewModels())
        if (model.playerId == account) m_heads->appendData({model});
}

void GoldMineMainUI::OBS_OnGoldMineRefreshData(bool, Text userId) {
    // Draws the player shown now, who may differ from the one the answer is about.
    refreshMines(m_userId);
    // The player has gone on to another while this fetch kept the next one from being sent.
    if (userId != m_userId && !mines().isGetMineData(m_userId)) mines().reqOnlineMineData(m_userId, nullptr);
}

void GoldMineMainUI::OBS_OnGoldMineStatusChanged(bool isOk, int) {
    // A failed change leaves the cards as they are.
    if (isOk) refreshMines(m_userId);
}

}  // namespace Orvanta
