#pragma once

#include <string>

namespace Orvanta {

class GuideHelper;

// The ways out of the dhamma window.

// A link closes so many windows below its own; the town reopens the dhamma window afterwards.
void showWhereToGetMaterial(const std::string& itemId, int count, GuideHelper* guide, int windowsBelow);
// For a manual that is still locked.
void showUpgradeTeamLevelLayer(int unlockLevel);

}  // namespace Orvanta
