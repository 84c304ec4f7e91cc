#pragma once

#include "engine/base/Geometry.h"

namespace Orvanta {

// Throws the camera from one random point around its place to the next, for a while.
class ScreenShake {
public:
    // A shake under way goes on to its present point first.
    void start(float time, const Vec2& amplitude, float speed);
    // How far the camera moves in this frame; `offset` is where it stands, from its place.
    Vec2 step(float dt, const Vec2& offset);

private:
    bool m_isShaking = false;
    float m_timeLeft = 0;
    Vec2 m_amplitude;
    float m_speed = 0;
    float m_legLeft = 0;
    Vec2 m_direction;
};

}  // namespace Orvanta
