#pragma once

#include <string>

namespace Orvanta {

// A duration as days, hours, minutes and seconds, and without the seconds.
std::string getDHMSDesc(long seconds);
std::string getDHMDesc(long seconds);

}  // namespace Orvanta
