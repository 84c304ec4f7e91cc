#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

namespace engine {

// What a particle list says. "Var" is how far a value strays to both sides.
struct ParticleSettings {
    std::string picture;
    std::size_t max = 0;
    float rate = 0;       // particles per second
    float duration = -1;  // seconds of emission; -1 is endless
    float life = 1, lifeVar = 0;
    float angle = 90, angleVar = 0;  // degrees, counter-clockwise from the x axis
    float speed = 0, speedVar = 0;
    Vec2 gravity;
    Vec2 area;  // they are born up to this far from the middle
    float sizeStart = 16, sizeEnd = 16;
    Color4B colorStart, colorEnd;
    bool additive = false;

    // Without particles when the file is missing or malformed, with a log line.
    static ParticleSettings load(const std::string& file);
};

}  // namespace engine
