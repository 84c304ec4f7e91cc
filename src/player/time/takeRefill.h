#pragma once

#include <algorithm>

#include "server/NetWorkTime.h"

namespace Orvanta {

// Points that come back one by one on the server's clock, also while the phone sleeps. `nextTime` is when the
// next of the missing ones comes, or 0 while none does: how many have come by now. It moves on with them.
inline int takeRefill(std::int64_t& nextTime, int missing, int period) {
    if (missing < 1) nextTime = 0;
    if (nextTime == 0) return 0;
    // A table may say that they come at once.
    period = std::max(period, 1);
    const std::int64_t now = NetWorkTime::getTime();
    // The device's clock may have been set.
    nextTime = std::min(nextTime, now + period);
    if (now < nextTime) return 0;
    const std::int64_t due = (now - nextTime) / period + 1;
    nextTime = due < missing ? nextTime + due * period : 0;
    return static_cast<int>(std::min<std::int64_t>(due, missing));
}

}  // namespace Orvanta
