#include "features/social/ranks/RankUI.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "core/text/localizedCaption.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureAnimation.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/ui/ListView.h"
#include "features/social/profile/OnlinePlayerInfoLayer.h"
#include "features/social/ranks/LeaderBoardDataManager.h"
#include "features/social/ranks/OnlineFakePlayerMgr.h"
#include "features/social/ranks/RankUIBtn.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersRanks.h"

namespace Orvanta {
namespace {

const FollowsRecord<RankUI> kFollows(&RankUI::followRecord);

constexpr RankTypeEnum kPlayers = RankTypeEnum::TotalFight;
constexpr RankTypeEnum kGuilds = RankTypeEnum::GuildPower;
constexpr int kNoRank = -1;

RankUIDataManager& ranks() {
    return *RankUIDataManager::getInstance();
}

// Records carry the account's name or its digest.
bool isOwnRecord(const std::string& recordId) {
    const ServerSession& servers = serverSession();
    const std::string account = ServerSession::parseAccountIdFromRecordId(recordId);
    return account == servers.getAccountName() || account == servers.getAccount();
}

}  // namespace

RankUI::RankUI() = default;
RankUI::~RankUI() = default;

bool RankUI::init() {
    Widget* closeBtn = nullptr;
    Node* rankPlace = nullptr;
    if (!initWithLayout("UI/RankUI/RankLayer.csb", {bind("closeBtn", closeBtn), bind("listView", m_list),
                                                    bind("myRankNode", rankPlace)}))
        return false;
    closeBtn->addTouchEventListener([this](Ref*, Widget::TouchEventType) { closeIfOnTop(); });
    addTypeButtons();
    snapToRows(*m_list);
    m_myRankLabel = TTFLabelHelper::createRichLabel("", 20, 99999);
    m_myRankLabel->setDefaultOutLineSize(2);
    m_myRankLabel->setAnchorPoint({0, 0.5f});
    rankPlace->addChild(m_myRankLabel);

    LeaderBoardDataManager& boards = *LeaderBoardDataManager::getInstance();
    if (!boards.isLogin()) boards.showLoginView(nullptr);
    m_rootNode->setVisible(false);
    initRankView(kPlayers);
    return true;
}

void RankUI::addTypeButtons() {
    for (const RankTypeEnum type : {kPlayers, kGuilds})
        if (Node* slot = getTypeSlot(type))
            slot->addChild(
                RankUIBtn::create(static_cast<int>(type), [this, type](int) { initRankView(type); }), 100);
    ArmatureDataManager::instance().addFile("UI/Common/UI_Jiantou.ExportJson");
    m_selectArrow = Armature::create("UI_Jiantou");
}

void RankUI::onEnter() {
    ObservesOnStage::onEnter();
    if (m_rootNode->isVisible()) return;
    setVisible(false);
    m_wait.emplace();
}

void RankUI::reveal() {
    m_wait.reset();
    m_rootNode->setVisible(true);
    setVisible(true);
}

std::string RankUI::getBoardId() const {
    return RankUIDataManager::getLeaderBoardIDByType(*m_curType);
}

Node* RankUI::getTypeSlot(RankTypeEnum type) const {
    return ChildBinder(m_rootNode)
        .optional<Node*>(createStringFromFormat("leftAllNode/rankTypeNode_%d", static_cast<int>(type)));
}

void RankUI::initRankView(RankTypeEnum type) {
    audio_utils::playUISound("click");
    const ChildBinder children(m_rootNode);
    children.g<Node*>("power-node")->setVisible(type == kPlayers);
    children.g<Node*>("guild-node")->setVisible(type == kGuilds);
    if (std::exchange(m_curType, type) != type) {
        m_list->removeAllItems();
        m_rows.clear();
        _showSelectEffect();
        ranks().requestLeaderBoardDataVec(getBoardId(), m_boardVersions[getBoardId()]);
    }
    _setPlayerRank(m_selfRank);
}

// The list stays where it is.
void RankUI::followRecord() {
    // It is on its way, or the player reads that there is none.
    if (m_rows.empty()) return;
    m_isSelfRankRequested = false;
    ranks().clearLearderBoardTmpMap();
    ranks().loadRank(getBoardId(), true);
}

void RankUI::_showSelectEffect() {
    Node* slot = getTypeSlot(*m_curType);
    if (!slot || !m_selectArrow) return;
    slot->addChild(m_selectArrow);
    m_selectArrow->setPositionY(-2);
    m_selectArrow->getAnimation()->play("Xuanzhong5", -1, 1);
}

void RankUI::OBS_OnRankRefresh(const std::string& boardId, const std::vector<LeaderBoardData>& rows,
                               int version) {
    if (boardId != getBoardId()) return;
    const bool isLastPage = std::ssize(rows) % ranks().getPageSize() != 0;
    // Until their page comes, the former ones stay.
    isLastPage ? void(m_rows = rows) : RankUIDataManager::_mergeRankData(m_rows, rows);
    if (m_rows.empty()) return showEmptyBoard();
    _refreshSelfRank();
    if (std::exchange(m_boardVersions[boardId], version) != version) return showRowsAnew();
    scheduleUpdate();
}

void RankUI::OBS_OnRankUnavailable(const std::string& boardId) {
    if (boardId == getBoardId() && m_rows.empty()) showEmptyBoard();
}

void RankUI::showEmptyBoard() {
    reveal();
    if (m_curType == kPlayers)
        showCommonAlert(
            "", localized("id_rankList_empty"), [window = RefPtr(this)] { window->closeWindow(); }, true);
}

void RankUI::update(float) {
    if (m_rows.empty()) return unscheduleUpdate();
    const bool isFirst = m_list->getItemCount() == 0;
    const bool isAdded = addRow();
    if (!isAdded) unscheduleUpdate();
    if (!isAdded || !isFirst) reveal();
}

bool RankUI::addRow() {
    const auto count = static_cast<std::size_t>(m_list->getItemCount());
    Widget* node = count < m_rows.size() ? _createRankNode(m_rows[count]) : nullptr;
    if (!node) return false;
    const LeaderBoardData& row = m_rows[count];
    if (m_curType == kPlayers && row.recordId == serverSession().getCurrentRecordId())
        _setPlayerRank(row.rank);
    m_list->pushBackCustomItem(node);
    return true;
}

// As many as there are at once, so that the list stays where it is.
void RankUI::showRowsAnew() {
    refillInPlace(*m_list, [this] {
        const int count = m_list->getItemCount();
        m_list->removeAllItems();
        while (m_list->getItemCount() < count && addRow()) {
        }
    });
    scheduleUpdate();
}

void RankUI::_refreshSelfRank() {
    if (std::exchange(m_isSelfRankRequested, true)) return;
    LeaderBoardDataManager::getInstance()->getCurPlayerData(
        [window = RefPtr(this)](const LeaderBoardData& row, bool isOk) {
            if (isOk && window->isRunning()) window->takeSelfRank(row);
        },
        RankUIDataManager::getLeaderBoardIDByType(kPlayers));
}

void RankUI::takeSelfRank(const LeaderBoardData& row) {
    if (ranks().getSelfRank() >= 0) audio_utils::playRankUpSound(ranks().getSelfRank(), row.rank);
    ranks().setSelfRank(row.rank);
    LeaderBoardDataManager::getInstance()->m_curPlayerData = row;
    m_selfRank = row.rank;
    _setPlayerRank(m_selfRank);
    WebServersRanks::getSelfGuildRank(RankUIDataManager::getLeaderBoardIDByType(kGuilds),
                                      [window = RefPtr(this)](const std::string&, int rank, int) {
                                          if (window->isRunning()) window->takeGuildRank(rank);
                                      });
}

void RankUI::takeGuildRank(int rank) {
    m_guildRank = rank;
    if (ranks().getGuildRank() >= 0) audio_utils::playRankUpSound(ranks().getGuildRank(), rank);
    ranks().setGuildRank(rank);
    _setPlayerRank(m_selfRank);
    if (m_curType != kGuilds) return;
    // The own guild's row takes no thumbs-up.
    showRowsAnew();
}

std::string RankUI::_getRankRichStr(int rank) const {
    const auto text = [](const char* key, const std::string& value) {
        return "[fontColor=255#200#59]" + localizedCaption(key) + "[fontColor=255#0#0]" + value;
    };
    if (m_curType == kGuilds) {
        if (!m_guildRank) return "";
        return m_guildRank == kNoRank ? localized("id_not_join_guild")
                                      : text("id_SelfGuildRank", std::to_string(*m_guildRank));
    }
    return text("PlayerRank",
                rank == kNoRank ? ">" + std::to_string(ranks().getMaxSize()) : std::to_string(rank));
}

void RankUI::_setPlayerRank(int rank) {
    m_myRankLabel->setString(_getRankRichStr(rank));
}

Widget* RankUI::_createRankNode(const LeaderBoardData& row) {
    const RankRowActions actions{[this, id = row.recordId] { thumbUp(id); },
                                 [this, row] { askForDetails(row); }};
    return (m_curType == kGuilds ? createGuildRankRow : createPowerRankRow)(row, getThumbUpState(row),
                                                                            actions);
}

ThumbUpState RankUI::getThumbUpState(const LeaderBoardData& row) const {
    const GameRecord& record = *GameRecord::getInstance();
    const bool isGuild = m_curType == kGuilds;
    if (row.thumbUp) return ThumbUpState::given;
    if (isGuild ? row.rank == m_guildRank : isOwnRecord(row.recordId)) return ThumbUpState::own;
    const std::string& favoured =
        isGuild ? record.getCurGuildFavorRecordId() : record.getCurUserFavorRecordId();
    return favoured.empty() ? ThumbUpState::open : ThumbUpState::usedUp;
}

void RankUI::thumbUp(const std::string& recordId) {
    if (!m_thumbedBoards.insert(getBoardId()).second) return;
    WebServersRanks::rankThumpUp(
        getBoardId(), recordId,
        [window = RefPtr(this)](bool isOk, const std::string& boardId, const auto& rows) {
            window->m_thumbedBoards.erase(boardId);
            if (!isOk) return;
            ranks().clearLearderBoardTmpMap();
            if (!window->isRunning() || boardId != window->getBoardId()) return;
            window->m_rows = rows;
            window->showRowsAnew();
        });
}

void RankUI::askForDetails(const LeaderBoardData& row) {
    if (!m_pendingDetailId.empty()) return;
    OnlineFakePlayerMgr& players = *OnlineFakePlayerMgr::getInstance();
    const std::string accountId = ServerSession::parseAccountIdFromRecordId(row.recordId);
    m_pendingDetailId = accountId;
    players.insertRankIfHavent(row);
    players.requestDetailInfo(
        "rank", accountId, [window = RefPtr(this), id = row.recordId](bool isOk, const std::string& account) {
            window->m_pendingDetailId.clear();
            if (isOk && window->isOnTop())
                window->showDetails(id, *OnlineFakePlayerMgr::getInstance()->getDetailInfo(account));
        });
}

// They are newer than the board.
void RankUI::showDetails(const std::string& recordId, const OnlineFakePlayerInfo& details) {
    for (std::size_t i = 0; i < m_rows.size(); ++i) {
        if (m_rows[i].recordId != recordId) continue;
        m_rows[i].score = details.power;
        if (Widget* row = m_list->getItem(static_cast<int>(i)))
            bindChildren(row, {showText("power-label", std::to_string(details.power))});
    }
    showWindow(OnlinePlayerInfoLayer::create(details));
}

}  // namespace Orvanta
