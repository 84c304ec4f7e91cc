#pragma once

#include "engine/render/Sprite.h"

namespace Orvanta {

struct DarkConfig;

// A picture, stretched across the screen, that shades the layers behind it.
class WeatherDarkLayer : public Sprite {
public:
    // Null when the picture is missing.
    static WeatherDarkLayer* create(const DarkConfig& config);
    bool initWithParam(const DarkConfig& config);
};

}  // namespace Orvanta
