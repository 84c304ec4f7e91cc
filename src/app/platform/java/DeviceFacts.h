#pragma once

#include <string>

namespace Orvanta {

constexpr bool isPhone() {
    return true;
}
constexpr bool isPad() {
    return false;
}
// Wider than 5:3.
bool isWideScreen();

// The local time of the device's clock, month 1 to 12.
void GetNowTime(int& year, int& month, int& day, int& hour, int& minute, int& second);
// Eight hours later, without a change of the day: the hour may pass 23.
void GetLocal8Time(int& year, int& month, int& day, int& hour, int& minute, int& second);

}  // namespace Orvanta
