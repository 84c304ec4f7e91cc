#pragma once

#include "testing/server/ServerCall.h"

namespace Orvanta {

// Carries out the small changes that the game made by itself and has sent along. One that can't be made is
// skipped: the others still count.
void applyOperations(ServerCall& call);

}  // namespace Orvanta
