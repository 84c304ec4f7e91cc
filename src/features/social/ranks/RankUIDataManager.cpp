#include "features/social/ranks/RankUIDataManager.h"

#include "config/tables/ParameterTables.h"
#include "core/base/FindRecord.h"
#include "engine/director/Scheduler.h"
#include "features/social/ranks/LeaderBoardDataManager.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"

namespace Orvanta {
namespace {

const PlayerScoped kForget([] {
    RankUIDataManager& ranks = *RankUIDataManager::getInstance();
    ranks.clearLearderBoardTmpMap();
    ranks.setSelfRank(-1);
    ranks.setGuildRank(-1);
});

}  // namespace

std::string RankUIDataManager::getLeaderBoardIDByType(RankTypeEnum type) {
    using namespace StringDefine;
    constexpr std::array<const char*, 5> kBoards{LEADER_TOTAL_FIGHT, LEADER_GUILD_POWER, LEADER_STAGE_PROCESS,
                                                 LEADER_STAGE_TOWER_FLOOR, LEADER_STAGE_ACH_POINT};
    return kBoards.at(static_cast<std::size_t>(type) - 1);
}

void RankUIDataManager::requestLeaderBoardDataVec(const std::string& boardId, int knownVersion) {
    const LeaderboardRecord* record = findRecord(m_records, boardId);
    if (!record || record->rows.empty()) return loadRank(boardId, true);
    Node::scheduler().runOnMainThread([this, boardId, kept = *record] {
        notify(&IRankUIDataObserver::OBS_OnRankRefresh, boardId, kept.rows, kept.version);
    });
    if (knownVersion != record->version) loadRank(boardId, true);
}

void RankUIDataManager::loadRank(const std::string& boardId, bool reset) {
    log("load rank");
    LeaderboardRecord& record = m_records[boardId];
    if (reset || record.version == 0) record = {{}, ++m_versionCounter};
    const float limit = getFormulaParam(boardId + "_rankSize",
                                        getFormulaParam("all_rankSize", static_cast<float>(m_MaxSize)));
    const Page page{boardId, record.version, static_cast<int>(record.rows.size()), static_cast<int>(limit)};
    if (page.start >= page.rowLimit) return takePage(page, boardId, {}, false);
    LeaderBoardDataManager::getInstance()->getGlobalLeaderBoardData(
        page.start, m_PageSize, boardId, std::bind_front(&RankUIDataManager::takePage, this, page));
}

void RankUIDataManager::takePage(const Page& page, const std::string& boardId, const Rows& rows, bool isOk) {
    LeaderboardRecord* record = findRecord(m_records, page.boardId);
    if (boardId != page.boardId || !record || record->version != page.version) return;
    if (!isOk) {
        // In the next turn, like every answer: who asks may not be listening yet.
        if (page.start == 0)
            Node::scheduler().runOnMainThread(
                [this, boardId] { notify(&IRankUIDataObserver::OBS_OnRankUnavailable, boardId); });
        return;
    }
    const auto before = std::ssize(record->rows);
    _mergeRankData(record->rows, rows);
    if (std::ssize(record->rows) > page.rowLimit)
        record->rows.resize(static_cast<std::size_t>(page.rowLimit));
    // A copy: an observer may drop the board.
    const Rows all = record->rows;
    notify(&IRankUIDataObserver::OBS_OnRankRefresh, boardId, all, page.version);
    const auto count = std::ssize(all);
    if (count > before && count < page.rowLimit && count >= page.start + m_PageSize) loadRank(boardId, false);
}

void RankUIDataManager::_mergeRankData(Rows& rows, const Rows& more) {
    for (const LeaderBoardData& row : more) {
        const auto known = std::ranges::find(rows, row.rank, &LeaderBoardData::rank);
        (known == rows.end() ? rows.emplace_back() : *known) = row;
    }
    std::ranges::sort(rows, {}, &LeaderBoardData::rank);
}

void RankUIDataManager::reportScore(RankTypeEnum type, int score) {
    if (getFormulaParam("clientReportRank", 0) < 1) return;
    const std::string tag = convertInfoToTag("testName", "UI/itemicon/achievement/UI_ach17a.png");
    LeaderBoardDataManager::getInstance()->reportScore(score, tag, getLeaderBoardIDByType(type), nullptr);
}

}  // namespace Orvanta
