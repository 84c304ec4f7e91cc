#pragma once

#include <string>

namespace Orvanta {

// Takes the player to the screen that a table or a window names: "gacha_ui", "stage:stage12:hard",
// "activity:17". An unknown name does nothing. `from` is the window that asks.
void navigationFromMainTo(const std::string& name, const std::string& from);
bool isNavigationTarget(const std::string& name);
// From the team raids, where there is no town. Fewer screens can be reached.
void navigationFromTeamRaidTo(const std::string& name, const std::string& from);

}  // namespace Orvanta
