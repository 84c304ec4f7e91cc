#pragma once

#include "record/types/LogicColorType.h"

namespace Orvanta {

// Gray for none; `unknown` for a number that is no colour.
Color3B getPolicyTint(LogicColorType color, const Color3B& unknown);
// To black and back, without end, in the place of all that the node was doing.
void startPolicyBlink(Node& node, const Color3B& tint);

}  // namespace Orvanta
