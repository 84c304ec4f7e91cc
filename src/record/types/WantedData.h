#pragma once

#include <string>

namespace Orvanta {

// A wanted mission.
struct WantedData {
    std::string id;
    std::string title;
    std::string desc;
    std::string headIcon;
    std::string rewardId;
    std::string stageName;
    // Done and locked until then.
    int endTime = 0;
    int vipLv = 0;
};

}  // namespace Orvanta
