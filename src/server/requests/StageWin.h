#pragma once

#include <string>

namespace Orvanta {

// The next report of a win, which outlives the game from now on.
void keepStageWin(int stars);
// The stage of the session, and the enemies killed in it.
void reportWinToActivities();
// Applies the reply to the report of a win, and tells the activities all that the battle has achieved.
void takeStageSuccess(const std::string& body);

}  // namespace Orvanta
