#include "features/activities/ActivityInfo.h"
#include "core/player/secondsUntil.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {

int getTimeFromString(const std::string& text) {
    const std::vector<int> parts = splitToIntVector(text, "-");
    if (text.size() < 6 || parts.size() < 3) return -1;
    std::tm time{.tm_mday = parts[2], .tm_mon = clampedSum(parts[1], -1), .tm_year = clampedSum(parts[0], -1900)};
    if (parts.size() >= 6) std::tie(time.tm_hour, time.tm_min, time.tm_sec) = std::tie(parts[3], parts[4], parts[5]);
    return clampToInt(std::mktime(&time));
}

bool ActivityInfo::isActived() const {
    const int end = getTimeFromString(basic.endTime);
    return secondsUntil(getTimeFromString(basic.startTime)) <= 0 && (end < 1 || secondsUntil(end) >= 0);
}

bool ActivityInfo::isInTrailer() const {
    return NOT_BUILT("ActivityInfo::isInTrailer");
}

bool ActivityInfo::canClaim() const {
    return NOT_BUILT("ActivityInfo::canClaim");
}

}  // namespace Orvanta
