#pragma once

#include <string>

namespace Orvanta {

struct SevenDayTargetData {
    // What is counted.
    int type = 1;
    int num = 0;
    std::string desc;
    std::string rewardId;
    std::string limitRewardId;
    bool getNormal = false;
    bool getLimit = false;
    // End of the limited reward.
    int overTime = -1;
};

}  // namespace Orvanta
