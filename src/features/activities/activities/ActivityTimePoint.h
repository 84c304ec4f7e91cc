#pragma once

#include <cstdint>
#include <vector>

namespace Orvanta {

// A time of each day, both ends included.
struct ActivityTimeRange {
    int startHour = 0;
    int startMinute = 0;
    int endHour = 0;
    int endMinute = 0;

    std::int64_t getStartToday() const;
    bool isInRange(std::int64_t time) const;
};

// Such times, from morning to night.
struct ActivityTimePoint {
    std::vector<ActivityTimeRange> ranges;

    bool isActive() const { return getCurStartTime() >= 0; }
    // Of the one that runs now, or -1.
    int getCurStartTime() const;
    // Of the first that has not begun today, or -1.
    int getNextIndex() const;
};

}  // namespace Orvanta
