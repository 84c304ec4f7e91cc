#pragma once

namespace Orvanta {

// On a record that has just come from the server: what it doesn't know yet stays, so that the player sees no
// step back.
void applyWaitingChanges();

}  // namespace Orvanta
