#pragma once

#include <vector>

#include "town/hub/ButtonRig.h"

namespace Orvanta {

class MainTownScene;

// The top row, the right column and the bottom row of the town's interface.
std::vector<ButtonRig::Row> getTownButtons(MainTownScene& town);

}  // namespace Orvanta
