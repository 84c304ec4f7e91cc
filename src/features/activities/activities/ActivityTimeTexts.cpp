/*
 * Turns durations and the dates of an activity into localized texts. The three label functions
 * share describeTimeLeft and differ in the form of the duration and in the text for a missing end.
 * The period texts don't count time but split the date strings.
 */
#include "features/activities/activities/ActivityTimeTexts.h"

#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "player/time/secondsUntil.h"
#include "record/types/ActivityInfo.h"

namespace Orvanta {

namespace {

constexpr long kHour = 3600;
constexpr long kDay = 24 * kHour;

std::string describeTimeLeft(const ActivityInfo& activity, std::string (*describe)(long),
                             const std::string& withoutEnd) {
    // The start is checked first, so an activity that is still to come shows the time until it
    // begins, even if it has no end.
    const int toStart = secondsUntil(getTimeFromString(activity.basic.startTime));
    if (toStart > 0) return describe(toStart) + localized("start");
    const int end = getTimeFromString(activity.basic.endTime);
    // An end below 1 counts as none.
    if (end < 1) return withoutEnd;
    return secondsUntil(end) > 0 ? describe(secondsUntil(end)) + localized("end") : localized("ended");
}

}  // namespace

std::string getDHMSDesc(long seconds) {
    // 93784 seconds are 1 day, 2 hours, 3 minutes and 4 seconds.
    return localized("%d%s%02d%s%02d%s%02d%s", seconds / kDay, localized("day"), seconds % kDay / kHour,
                     localized("hour"), seconds % kHour / 60, localized("min"), seconds % 60,
                     localized("sec"));
}

std::string getDHMDesc(long seconds) {
    return localized("%d%s%02d%s%02d%s", seconds / kDay, localized("day"), seconds % kDay / kHour,
                     localized("hour"), seconds % kHour / 60, localized("min"));
}

// Smaller units are cut off, not rounded: 3725 seconds give 1 hour 2 min.
std::string getHMSDesc(long seconds) {
    if (seconds < kHour) return localized("%d min %d sec", seconds / 60, seconds % 60);
    if (seconds < kDay) return localized("%d hour %d min", seconds / kHour, seconds % kHour / 60);
    return localized("%d day %d hour", seconds / kDay, seconds % kDay / kHour);
}

std::string getTimeLabelDescDHMS(const ActivityInfo* activity) {
    return describeTimeLeft(*activity, getDHMSDesc, localized("forever"));
}

std::string getTimeLabelDescDHM(const ActivityInfo* activity) {
    return describeTimeLeft(*activity, getDHMDesc, localized("forever"));
}

std::string getTimeLabelDesc(const ActivityInfo* activity) {
    return describeTimeLeft(*activity, getHMSDesc, "");
}

std::string getActivityPeriodDesc(const ActivityInfo* activity) {
    return getPeriodDesc(activity->basic.startTime, activity->basic.endTime);
}

std::string getPeriodDesc(const std::string& startTime, const std::string& endTime) {
    constexpr std::size_t kDate = 3;
    std::vector<int> start = splitToIntVector(startTime, "-");
    const std::vector<int> end = splitToIntVector(endTime, "-");
    if (end.size() >= kDate) {
        // Zeros stand in for a start that is no full date, since three parts are read below.
        if (start.size() < kDate) start.assign(kDate, 0);
        return localized("%dyear%dmonth%dday-%dyear%dmonth%dday", start[0], start[1], start[2], end[0],
                         end[1], end[2]);
    }
    if (start.size() >= kDate) return localized("%dyear%dmonth%dday-forever", start[0], start[1], start[2]);
    // Reached when neither side has three parts. With at most one part on both sides the period is
    // endless; two parts on either side make it unknown.
    return localized(start.size() <= 1 && end.size() <= 1 ? "forever" : "unknown");
}

}  // namespace Orvanta
