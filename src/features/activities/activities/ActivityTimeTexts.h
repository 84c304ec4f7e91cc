#pragma once

#include <string>

namespace Orvanta {

struct ActivityInfo;

// A duration as days, hours, minutes and seconds; without the seconds; in its two largest units.
std::string getDHMSDesc(long seconds);
std::string getDHMDesc(long seconds);
std::string getHMSDesc(long seconds);

// The time until an activity begins or ends, in these three forms. The last is empty for one without an end.
std::string getTimeLabelDescDHMS(const ActivityInfo* activity);
std::string getTimeLabelDescDHM(const ActivityInfo* activity);
std::string getTimeLabelDesc(const ActivityInfo* activity);

// Its first and its last day.
std::string getActivityPeriodDesc(const ActivityInfo* activity);
std::string getPeriodDesc(const std::string& startTime, const std::string& endTime);

}  // namespace Orvanta
