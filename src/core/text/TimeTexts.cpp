#include "core/text/TimeTexts.h"

#include <ctime>

#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

constexpr int kMinute = 60;
constexpr int kHour = 60 * kMinute;
constexpr int kDay = 24 * kHour;
constexpr char kThreeUnits[] = "%02d%s%02d%s%02d%s";

int hoursOf(int seconds) {
    return seconds / kHour;
}
int minutesOf(int seconds) {
    return seconds % kHour / kMinute;
}
int secondsOf(int seconds) {
    return std::max(seconds % kMinute, 0);
}

}  // namespace

std::string getCommonTimeStrHMS(int seconds) {
    return localized("%02d:%02d:%02d", hoursOf(seconds), minutesOf(seconds), secondsOf(seconds));
}

std::string getCommonTimeStrHM(int seconds) {
    return localized("%02d:%02d", hoursOf(seconds), minutesOf(seconds));
}

std::string getCommonTimeStrHMSwithDot(int seconds) {
    return createStringFromFormat("%02d:%02d:%02d", hoursOf(seconds), minutesOf(seconds), secondsOf(seconds));
}

std::string getCommonTimeStrHMSwithAt(int seconds) {
    return localized("at_%02d:%02d:%02d", hoursOf(seconds), minutesOf(seconds), secondsOf(seconds));
}

std::string getCommonTimeStrMS(int seconds) {
    return createStringFromFormat("%02d:%02d", minutesOf(seconds), secondsOf(seconds));
}

std::string getAboutTime(int seconds) {
    if (seconds < 0) seconds = 1;
    constexpr std::pair<int, const char*> kUnits[] = {
        {360 * kDay, "year"}, {30 * kDay, "month"}, {kDay, "day"}, {kHour, "hour"}, {kMinute, "min"}};
    for (const auto& [length, key] : kUnits) {
        if (seconds >= length) return std::to_string(seconds / length) + localized(key);
    }
    return std::to_string(seconds) + localized("sec");
}

std::string getCommonTimeDescAsDMS(float duration) {
    const int seconds = static_cast<int>(duration);
    if (std::abs(seconds) < kDay) {
        return localized(kThreeUnits, hoursOf(seconds), localized("hour"), minutesOf(seconds),
                         localized("min"), seconds % kMinute, localized("sec"));
    }
    return localized(kThreeUnits, seconds / kDay, localized("day"), hoursOf(seconds % kDay),
                     localized("hour"), minutesOf(seconds), localized("min"));
}

std::int64_t getTimeOfDay(std::int64_t day, int hour, int minute, int second) {
    const auto time = static_cast<std::time_t>(day);
    std::tm date{};
    localtime_r(&time, &date);
    date.tm_hour = hour;
    date.tm_min = minute;
    date.tm_sec = second;
    date.tm_isdst = -1;
    const std::time_t wanted = std::mktime(&date);
    // Where the clocks go back, an hour comes twice, in some zones midnight's. The system names now the
    // first, now the second, and each change would be a new day.
    const std::time_t hourBefore = wanted - kHour;
    std::tm former{};
    localtime_r(&hourBefore, &former);
    return former.tm_hour == date.tm_hour && former.tm_min == date.tm_min ? hourBefore : wanted;
}

std::int64_t getTimeAtTotay(int hour, int minute, int second) {
    return getTimeOfDay(static_cast<std::int64_t>(now()), hour, minute, second);
}

}  // namespace Orvanta
