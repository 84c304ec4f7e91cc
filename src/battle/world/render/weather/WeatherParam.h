#pragma once

#include <string>
#include <vector>

#include "battle/world/files/EnvParam.h"
#include "engine/base/Color.h"

namespace Orvanta {

// What all pieces of a weather have.
struct BaseWeatherConfig {
    // Overlays stand on the layers one or two above a layer of scenery.
    float getOverlayZOrder() const;

    int layerTag = 0;
    std::string fileName;
    float height = 0;
    int zOrder = 0;
};

// A picture that shades what lies behind it.
struct DarkConfig : BaseWeatherConfig {
    int alpha = 255;
    float scaleY = 1;
};

struct FlashConfig : BaseWeatherConfig {
    bool enabled = false;
    float interval = 3;
    float intervalVar = 1;
    std::string animationName;
    float darkHideTime = 0;
    float flashDelayTime = 0;
    std::string thunderSound;
    float thunderSoundDelayTime = 0;
};

// Rain or snow.
struct ParticleConfig : BaseWeatherConfig {
    std::string material;
    float rotateX = 0;
};

// A weather, or a look by day or night.
struct WeatherParam {
    std::vector<DarkConfig> darks;
    FlashConfig flash;
    // Of particles and fog.
    Color3B color;
    std::vector<ParticleConfig> particles;
    float fogLength = 0;
    float fogMin = 0;
    float fogMax = 0;
    std::vector<EnvParam> fogInfos;
    std::string sound;
};

}  // namespace Orvanta
