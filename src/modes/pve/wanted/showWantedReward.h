#pragma once

#include <string>

namespace Orvanta {

struct WantedRewardLook {
    float iconSide;
    float fontSize;
    // Of icon and count from the place's middle.
    float distance;
};

// A mission's reward as a small icon and its count, in the place of all that the node held.
void showWantedReward(Node& place, const std::string& reward, const WantedRewardLook& look);

}  // namespace Orvanta
