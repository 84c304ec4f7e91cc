#pragma once

#include <string>

namespace Orvanta {

// Compares the team's battle point with the one last shown; a rise can be celebrated.
void showVisibleBattlePointChangeEffect(bool show);

// News that came with a reply of the server.
void processNotify(const std::string& type, const std::string& data);

}  // namespace Orvanta
