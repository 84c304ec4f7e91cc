/*
 * Answers questions about the screen's shape and the device's clock.
 */
#include "app/platform/java/DeviceFacts.h"

#include <ctime>

#include "engine/director/Director.h"

namespace Orvanta {

bool isWideScreen() {
    const Size window = Director::instance().getWinSize();
    // 1280 by 720 gives 1.78 and is wide; 960 by 640 gives 1.5 and isn't.
    return window.width / window.height > 1.66f;
}

void GetNowTime(int& year, int& month, int& day, int& hour, int& minute, int& second) {
    const auto seconds = static_cast<std::time_t>(now());
    std::tm local{};
    // The reentrant form fills our own struct instead of a buffer shared by threads.
    localtime_r(&seconds, &local);
    // The struct counts years from 1900 and months from 0, so 124 and 0 become 2024 and 1.
    year = local.tm_year + 1900;
    month = local.tm_mon + 1;
    day = local.tm_mday;
    hour = local.tm_hour;
    minute = local.tm_min;
    second = local.tm_sec;
}

void GetLocal8Time(int& year, int& month, int& day, int& hour, int& minute, int& second) {
    GetNowTime(year, month, day, hour, minute, second);
    hour += 8;
}

}  // namespace Orvanta
