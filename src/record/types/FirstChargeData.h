#pragma once

#include <string>

namespace Orvanta {

// One tier of the first charge.
struct FirstChargeData {
    std::string id;
    int type = 0;
    // 0 not charged, 1 reward waits, 2 taken.
    int status = 0;
    int money = 0;
    std::string title;
    std::string desc1;
    std::string rewardIds;
};

}  // namespace Orvanta
