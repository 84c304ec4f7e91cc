#pragma once

#include <string>

namespace Orvanta {

struct SystemBroadcastData {
    int priority = 0;
    int perShowTime = 0;
    int shownTimes = 0;
    int maxShowTimes = 0;
    int showType = 0;
    std::string msg;
};

}  // namespace Orvanta
