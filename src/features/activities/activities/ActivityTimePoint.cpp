/*
 * Turns daily hours and minutes into today's times on the network clock, and finds the range that
 * runs now or the one that comes next. getNextIndex needs the ranges sorted by start, as it stops
 * at its first hit.
 */
#include "features/activities/activities/ActivityTimePoint.h"

#include "player/time/secondsUntil.h"
#include "server/NetWorkTime.h"

namespace Orvanta {

std::int64_t ActivityTimeRange::getStartToday() const {
    return getNetworkTimeAtTotay(startHour, startMinute, 0);
}

bool ActivityTimeRange::isInRange(std::int64_t time) const {
    return getStartToday() <= time && time <= getNetworkTimeAtTotay(endHour, endMinute, 0);
}

int ActivityTimePoint::getCurStartTime() const {
    for (const ActivityTimeRange& range : ranges) {
        if (range.isInRange(NetWorkTime::getTime())) return clampToInt(range.getStartToday());
    }
    return -1;
}

int ActivityTimePoint::getNextIndex() const {
    const int count = static_cast<int>(ranges.size());
    for (int i = 0; i < count; ++i) {
        if (secondsUntil(ranges[i].getStartToday()) > 0) return i;
        // During range 0 of two the answer is 1; during the last it is -1.
        if (ranges[i].isInRange(NetWorkTime::getTime())) return i + 1 < count ? i + 1 : -1;
    }
    return -1;
}

}  // namespace Orvanta
