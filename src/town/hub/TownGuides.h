#pragma once

namespace Orvanta {

class GuideHelper;

// Starts the tutorials of the town that the player's progress has reached.
void startDueTownGuides(GuideHelper& town);

}  // namespace Orvanta
