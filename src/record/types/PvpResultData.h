#pragma once

#include <string>

namespace Orvanta {

// What the battle reports to the server.
struct PvpEndData {
    std::string oppRecordId;
    int selfScore = 0;
    int oppScore = 0;
};

// What the server answers.
struct PvpResultData {
    int beforeRank = 0;
    int afterRank = 0;
    int getRewardNum = 0;
    int curPvpCoin = 0;
    int highestRank = -1;
    int addGold = 0;
};

}  // namespace Orvanta
