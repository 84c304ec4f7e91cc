#pragma once

namespace Orvanta {

// Counts the day's play time of a player under the limit, in every scene, until the way back to the login.
void startPlayTimeCounter();
void stopPlayTimeCounter();

}  // namespace Orvanta
