#pragma once

#include <ctime>

#include "core/text/TimeTexts.h"
#include "engine/base/Clock.h"

namespace Orvanta {

// The server's days begin at midnight where it stands.
inline int startOfToday() {
    return static_cast<int>(getTimeAtTotay(0, 0, 0));
}
// When the daily counts begin anew.
inline int startOfNextDay() {
    return static_cast<int>(getTimeAtTotay(24, 0, 0));
}

// A number for each day, one higher than the day before.
inline int dayOf(double serverTime) {
    constexpr int kSecondsPerDay = 24 * 60 * 60;
    const auto time = static_cast<std::time_t>(serverTime);
    std::tm date{};
    localtime_r(&time, &date);
    return static_cast<int>(timegm(&date) / kSecondsPerDay);
}
inline int today() {
    return dayOf(now());
}

}  // namespace Orvanta
