#pragma once

#include <map>
#include <string>

namespace Orvanta {

// An event with what is known of the player, and the window that it comes from.
void logEventWithCommonParams(const std::string& event, const std::map<std::string, std::string>& parameters,
                              const std::string& source = "");

}  // namespace Orvanta
