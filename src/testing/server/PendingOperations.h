#pragma once

#include "testing/server/ServerCall.h"

namespace Orvanta {

// Carries out the small changes that the game made by itself and has sent along. One that can't be made is
// skipped: the others still count.
void applyOperations(ServerCall& call);
// The levels of skills among them have their price. The game takes all for bought or none, so with one that
// can't be, none is, and it refuses.
void raiseSkills(ServerCall& call);

}  // namespace Orvanta
