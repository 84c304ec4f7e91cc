/*
 * Loads a range of a board in pages. `requestRank` sets the range and asks for the first page;
 * `takePage` merges the rows, lowers `pendingCount` and sets a timer for the next page until
 * nothing is pending. `pendingCount` is also the sign that a load is running. The manager hears of
 * each page, failed ones too.
 */
#include "features/social/ranks/OnlineLeaderBoard.h"

#include "engine/director/Scheduler.h"
#include "features/social/ranks/OnlineLeaderBoardMgr.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersRanks.h"

namespace Orvanta {
namespace {

constexpr int kPageSize = 20;
// A page with fewer rows is the last.
constexpr int kFewestRows = 10;
constexpr const char* kNextPageTimer = "OnlineLeaderBoard::requestRankImp";

}  // namespace

bool OnlineLeaderBoard::requestRank(int start, int count) {
    // A second load would mix its range with the rows still arriving.
    if (pendingCount > 0) return false;
    rows.clear();
    startRank = std::max(start, 0);
    pendingCount = count;
    if (count > 0) requestRankImp();
    return count > 0;
}

void OnlineLeaderBoard::requestRankImp() {
    // The rows already held give the next offset: with a start of 0 and 20 rows, the next page
    // begins at 20.
    WebServersRanks::getLeaderBoardDataForOY(name, startRank + static_cast<int>(rows.size()),
                                             std::min(pendingCount, kPageSize),
                                             std::bind_front(&OnlineLeaderBoard::takePage, this));
}

void OnlineLeaderBoard::takePage(bool isOk, const OnlineLeaderBoardOnlineData& page) {
    const int count = static_cast<int>(page.rankInfo.size());
    if (isOk) {
        selfRank = page.selfRank;
        selfScore = static_cast<float>(page.selfScore);
        takeRows(page.rankInfo);
    }
    // With 50 wanted, full pages bring this to 30, 10 and 0. A failure or a page of 7 rows ends
    // the load at once.
    pendingCount = isOk && count >= kFewestRows ? std::max(pendingCount - count, 0) : 0;
    if (pendingCount > 0) {
        const auto pause = static_cast<float>(1.5 + 2 * Random::unit());
        Node::scheduler().schedule([this](float) { requestRankImp(); }, this, 0, 0, pause, false,
                                   kNextPageTimer);
    }
    // Told last, so that listeners find the rows and `pendingCount` up to date.
    OnlineLeaderBoardMgr::getInstance()->notifyLeaderBoardChanged(this, isOk);
}

void OnlineLeaderBoard::takeRows(const std::vector<LeaderBoardData>& more) {
    // Only rows of earlier pages are searched for repeats. This is a count and not an iterator,
    // because `push_back` may move the rows.
    const auto held = std::ssize(rows);
    for (const LeaderBoardData& row : more) {
        const auto known =
            std::ranges::find(rows.begin(), rows.begin() + held, row.recordId, &LeaderBoardData::recordId);
        if (known != rows.begin() + held) {
            *known = row;
        } else {
            rows.push_back(row);
            // The rank follows from the position: with a `startRank` of 20, the first row gets 20
            // and the third 22.
            rows.back().rank = startRank + static_cast<int>(rows.size()) - 1;
        }
    }
}

bool OnlineLeaderBoard::updateScoreByNickname(const std::string& nickname, float score) {
    const bool isOwn = nickname == GameRecord::getInstance()->getPlayerName();
    if (isOwn) selfScore = score;
    auto row = std::ranges::find(rows, nickname, &LeaderBoardData::name);
    if (row == rows.end()) return false;
    row->score = Value(score).asInt();
    // Swapping the ranks first keeps each rank at its place in the list. With scores 90, 70, 50
    // and ranks 1, 2, 3, raising 50 to 80 gives 90, 80, 70, still ranked 1, 2, 3. Equal scores
    // don't change places.
    for (; row != rows.begin() && (row - 1)->score < row->score; --row) {
        std::swap((row - 1)->rank, row->rank);
        std::iter_swap(row - 1, row);
    }
    if (isOwn) selfRank = row->rank;
    return true;
}

void OnlineLeaderBoard::clear() {
    // Without this the timer would still ask for the next page after the rows are gone.
    Node::scheduler().unschedule(kNextPageTimer, this);
    rows.clear();
    pendingCount = 0;
    selfRank = -1;
    selfScore = 0;
}

}  // namespace Orvanta
