#pragma once

#include <string>

namespace Orvanta {

// A guild in a fort's ranking.
struct FortScoreRankData {
    std::string guildId;
    int score = 0;
};

// The guild that holds a fort.
struct FortHoldGuildInfoData {
    std::string guildName;
    // 0 the player can take the reward, 1 taken, -1 none.
    int rewardStatus = -1;
};

}  // namespace Orvanta
