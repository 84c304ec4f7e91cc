#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace Orvanta {

struct LightLook {
    float scale;
    float secondsPerQuarterTurn;
};

inline constexpr LightLook kLivelyLight{1.7f, 0.5f};
inline constexpr LightLook kCalmLight{1.6f, 0.8f};

// The rays in the colour of an item box's frame.
std::string getFrameLightFile(int colorLevel);
// Rays that turn behind a prize; null when the picture is missing.
Node* createTurningLight(const std::string& file, const LightLook& look);

}  // namespace Orvanta
