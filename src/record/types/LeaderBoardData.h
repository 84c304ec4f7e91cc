#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// One row of a leaderboard.
struct LeaderBoardData {
    std::string recordId;
    std::string name;
    // The local picture, and what the server sent for it.
    std::string iconPath;
    std::string iconId;
    std::string extraText;
    std::string charId;
    int rank = -1;
    int score = -1;
    int level = -1;
    int power = 0;
    int thumbUpNum = 0;
    bool thumbUp = false;
};

// One page of a time-limited leaderboard.
struct OnlineLeaderBoardOnlineData {
    int selfRank = -1;
    int selfScore = -1;
    std::vector<LeaderBoardData> rankInfo;
};

}  // namespace Orvanta
