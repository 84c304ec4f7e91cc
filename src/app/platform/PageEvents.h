#pragma once

#include <map>
#include <string>

namespace Orvanta {

// An event with what is known of the player, and the window that it comes from.
void logEventWithCommonParams(const std::string& event, const std::map<std::string, std::string>& parameters,
                              const std::string& source = "");

// The player enters a page; `from` is the window that leads there.
void logEnterBuyGoldPage(const std::string& from);
void logEnterBuyCopperPage(const std::string& from);
void logEnterSpRaidPage(const std::string& from);

}  // namespace Orvanta
