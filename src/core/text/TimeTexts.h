#pragma once

#include <cstdint>
#include <string>

namespace Orvanta {

// Durations in seconds as the player reads them; hours don't wrap at 24.
std::string getCommonTimeStrHMS(int seconds);
std::string getCommonTimeStrHM(int seconds);
std::string getCommonTimeStrHMSwithDot(int seconds);
std::string getCommonTimeStrHMSwithAt(int seconds);
// Minutes and seconds within the hour.
std::string getCommonTimeStrMS(int seconds);
// The largest whole unit: "3 days".
std::string getAboutTime(int seconds);
// Days, hours and minutes; within one day hours, minutes and seconds.
std::string getCommonTimeDescAsDMS(float seconds);

// Time stamp of a time of day: on the day of another one, or today on the device's clock.
std::int64_t getTimeOfDay(std::int64_t day, int hour, int minute, int second);
std::int64_t getTimeAtTotay(int hour, int minute, int second);

}  // namespace Orvanta
