#pragma once

#include <string>
#include <vector>

#include "record/types/LeaderBoardData.h"

namespace Orvanta {

// A board of an event, which loads itself page by page. `OnlineLeaderBoardMgr` tells of each page.
class OnlineLeaderBoard {
public:
    OnlineLeaderBoard() = default;
    OnlineLeaderBoard(const OnlineLeaderBoard&) = delete;

    // False while a load is running.
    bool requestRank(int start, int count);
    void requestRankImp();
    // Moves the row up as far as its new score takes it; false when there is none of this name.
    bool updateScoreByNickname(const std::string& nickname, float score);
    // Also ends a load.
    void clear();

    std::string name;
    int startRank = 0;
    // Rows that are still wanted.
    int pendingCount = 0;
    int selfRank = -1;
    float selfScore = 0;
    std::vector<LeaderBoardData> rows;

private:
    void takePage(bool isOk, const OnlineLeaderBoardOnlineData& page);
    void takeRows(const std::vector<LeaderBoardData>& more);
};

}  // namespace Orvanta
