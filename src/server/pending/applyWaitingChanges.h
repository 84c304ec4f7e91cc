#pragma once

#include <string>

namespace Orvanta {

// On this record, which has just come from the server: what it doesn't know yet stays, so that the player
// sees no step back. What it knows better, or what doesn't fit it any more, waits no longer: another phone of
// the player may have gone on meanwhile.
void applyWaitingChanges(const std::string& record);

}  // namespace Orvanta
