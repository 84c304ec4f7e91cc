/*
 * Offers workers for one mine in two tabs, friends and guild members. Changes of tab or mine run
 * through switchTo, which marks the tab, fills the list and renews the rates for m_mineId. The
 * player can work the mine alone, hire a worker from the list or fight one, and each way ends in a
 * request to GoldMineMgr whose answer may close the window. The guild tab needs the guild's data,
 * so onEnter asks for it when it isn't loaded and OBS_OnGetMyGuildInfo fills the list again.
 */
#include "features/guild/goldmine/GoldMineChooseWorkerLayer.h"

#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "core/layout/showChild.h"
#include "core/lists/ListRows.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/goldmine/GoldMineMgr.h"
#include "features/guild/goldmine/GoldMineWorkerItem.h"
#include "player/money/CoinShortage.h"
#include "player/money/askToPay.h"

namespace Orvanta {

namespace {

GoldMineMgr& mines() {
    return *GoldMineMgr::getInstance();
}

// A float holds most bonuses a little too low; the allowance keeps the cut from losing a whole percent.
int getPercent(float addition) {
    // A bonus of 0.7 is held as about 0.69999999. That makes 169.999999, and with the allowance
    // 170.001, which is cut to 170 instead of 169.
    constexpr double kAllowance = 0.001;
    return Value((addition + 1.0) * 100 + kAllowance).asInt();
}

}  // namespace

bool GoldMineChooseWorkerLayer::init() {
    CheckBox* friends = nullptr;
    CheckBox* guild = nullptr;
    const bool isBuilt =
        initWithLayout("UI/GoldMine/ChooseWorkerLayer.csb",
                       {
                           bind("content-listview", m_list),
                           bind("head-btns-node/1", friends),
                           bind("head-btns-node/2", guild),
                           labelledButton("self-btn", "id_mine_self_kaicai", ButtonWithLabel::ColorType::gold,
                                          [this] { onSelfBtnClicked(); }),
                           onTap("closeBtn", [this] { closeIfOnTop(); }),
                       });
    if (!isBuilt) return false;
    // The tabs are added in the order of the Tab values, because setTabBtnChecked uses the value
    // as the index.
    m_tabs.add(friends, [this] { switchTo(Tab::friends); });
    m_tabs.add(guild, [this] { switchTo(Tab::guild); });
    // Shows the default mine until refreshUI names another.
    switchTo(Tab::friends);
    return true;
}

void GoldMineChooseWorkerLayer::onEnter() {
    ObservesGuild<ModuleUI>::onEnter();
    if (!GuildMgr::getInstance()->m_isInfoLoaded) GuildMgr::getInstance()->refreshMyGuildInfo();
}

void GoldMineChooseWorkerLayer::refreshUI(int mineId) {
    m_mineId = mineId;
    // The open tab is kept; only the mine changes.
    switchTo(m_tab);
}

void GoldMineChooseWorkerLayer::switchTo(Tab tab) {
    m_tab = tab;
    setTabBtnChecked(tab);
    refreshList();
    refreshLabels();
}

void GoldMineChooseWorkerLayer::setTabBtnChecked(Tab tab) {
    m_tabs.checkAndLock(static_cast<int>(tab));
}

void GoldMineChooseWorkerLayer::refreshList() {
    m_tab == Tab::friends ? refreshFriendList() : refreshGuildMemberList();
}

void GoldMineChooseWorkerLayer::refreshFriendList() {
    refreshList(GoldMineMgr::getFriendOnlineMiniData());
}

void GoldMineChooseWorkerLayer::refreshGuildMemberList() {
    refreshList(GoldMineMgr::getGuildOnlineMiniData());
}

void GoldMineChooseWorkerLayer::refreshList(const std::vector<GoldMineOnlineMiniData>& workers) {
    showChild(*m_rootNode, "none-label", workers.empty());
    // Rows are made step by step after this method has returned, so the callback holds its own
    // copy of the workers. A reference would point to the caller's temporary vector.
    fillListGradually(*m_list, static_cast<int>(workers.size()),
                      [this, workers](int index) { return createItem(workers[index]); },
                      {.firstRows = 3, .rowsPerStep = 1});
}

void GoldMineChooseWorkerLayer::refreshLabels() {
    // Working alone is the base of 100 percent, and the level's bonuses come on top: a
    // hireAddition of 0.2 shows as 120.
    const GoldMineLevelCfg& level = mines().getSelfMineLevelCfg(m_mineId);
    bindChildren(
        m_rootNode,
        {
            showText("self-rate-label", localized("id_self_earn_rate_%d%%", 100)),
            showText("hire-rate-label", localized("id_hire_earn_rate_%d%%", getPercent(level.hireAddition))),
            showText("force-rate-label",
                     localized("id_pillage_earn_rate_%d%%", getPercent(level.pillageAddition))),
        });
}

Widget* GoldMineChooseWorkerLayer::createItem(const GoldMineOnlineMiniData& worker) {
    GoldMineWorkerItem* row = GoldMineWorkerItem::create();
    if (!row) return nullptr;
    // Asked for this mine, so the same worker can look different at another one.
    const bool hasResisted = mines().isBadFriend(m_mineId, worker.userId);
    row->setNameLabel(worker.name);
    row->setIcon(worker.headIcon);
    row->setPower(worker.power);
    row->refreshBtns(hasResisted);
    if (hasResisted) row->setStatus(localized("id_mine_pillage_fail"));
    // The worker is copied into both callbacks, since a tap comes long after the reference has
    // ended.
    row->m_fightCallback = [this, worker] { onFightBtnClicked(worker); };
    row->m_hireCallback = [this, worker] { onHireBtnClicked(worker); };
    return row;
}

void GoldMineChooseWorkerLayer::onSelfBtnClicked() {
    // The RefPtr keeps the window alive until the answer, which closes it whatever the result.
    mines().reqMiningBySelf(m_mineId, [window = RefPtr(this)](bool) { window->closeWindow(); });
}

void GoldMineChooseWorkerLayer::onHireBtnClicked(const GoldMineOnlineMiniData& worker) {
    // The name loses its markup first, so that it can't change the look of the question.
    askToPay({.getPrice = [mineId = m_mineId] { return mines().getSelfMineLevelCfg(mineId).hirePrice; },
              .getText = [name = withoutMarkup(worker.name)](
                             int price) { return localized("id_mine_hire_confirm_%d_%s", price, name); },
              .pay = [window = RefPtr(this), id = worker.userId](int) { window->hire(id); }});
}

void GoldMineChooseWorkerLayer::hire(Text userId) {
    // Checked again at the moment of hiring, since the copper may have changed while the question
    // was open. A shortage sends nothing and leaves the window open.
    if (!mines().enoughMoneyForHireMining(m_mineId)) {
        showNoCoinAlert(CoinType::Copper, "");
        return;
    }
    mines().reqMiningByHire(m_mineId, userId, [window = RefPtr(this)](bool isOk) {
        // After a failure the window stays, so that another worker can be chosen.
        if (isOk) window->closeIfOnTop();
    });
}

void GoldMineChooseWorkerLayer::onFightBtnClicked(const GoldMineOnlineMiniData& worker) {
    ConfirmNoticeLayer* question =
        ConfirmNoticeLayer::create(localized("id_mine_pillage_confirm_%s", withoutMarkup(worker.name)));
    if (!question) return;
    question->m_closeWithoutAction = true;
    question->m_confirmCallback = [window = RefPtr(this), id = worker.userId] {
        mines().reqMiningByPillage(window->m_mineId, id, [window](bool isOk) {
            // The window may have been closed or covered while the request was under way; then it
            // is left alone.
            if (isOk && window->isOnTop()) window->closeWindowAtOnce();
        });
    };
    addModuleUI(question);
}

void GoldMineChooseWorkerLayer::OBS_OnGetMyGuildInfo(bool isOk, bool, Text) {
    // The friends tab shows nothing of the guild, so its list needn't be built again.
    if (isOk && m_tab == Tab::guild) refreshList();
}

}  // namespace Orvanta
