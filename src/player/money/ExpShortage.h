#pragma once

#include <string>

#include "config/FuncUIType.h"

namespace Orvanta {

// Experience is missing: leads to the daily missions and to the special raid. Each for the place it is shown
// in, of which the game has only the second yet.
void showNoExpStorageAlertInMainUI(const std::string& source);
// A level of 0 asks for none.
void showNoExpStorageAlertInSectionUI(int neededLevel);
void showNoExpStorageAlertInLilianUI(int neededLevel);

// A later stage unlocks the function: leads to the choice of stages. Nothing when no stage does. No locked
// button of the game tells so yet.
void showStageLinkAlert(FuncUIType type);

}  // namespace Orvanta
