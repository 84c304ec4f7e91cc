#pragma once

#include <string>

namespace Orvanta {

// One day of the seven-day sign-in.
struct SevenDaySignData {
    std::string rewardId;
    bool haveGet = false;
};

}  // namespace Orvanta
