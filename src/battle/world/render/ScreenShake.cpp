#include "battle/world/render/ScreenShake.h"

#include "battle/world/model/scenery/EnvMovement.h"

namespace Orvanta {

void ScreenShake::start(float time, const Vec2& amplitude, float speed) {
    m_isShaking = true;
    m_timeLeft = time;
    m_amplitude = amplitude;
    m_speed = speed;
}

Vec2 ScreenShake::step(float dt, const Vec2& offset) {
    if (!m_isShaking) return {};
    m_timeLeft -= dt;
    if (m_timeLeft < 0) {
        m_isShaking = false;
        return -offset;
    }
    if (m_legLeft <= 0) {
        const Vec2 way = Vec2{varied(0, m_amplitude.x), varied(0, m_amplitude.y)} - offset;
        m_amplitude = -m_amplitude;
        m_legLeft = way.length();
        m_direction = way.normalized();
    }
    const float length = std::min(m_speed * dt, m_legLeft);
    m_legLeft -= length;
    return m_direction * length;
}

}  // namespace Orvanta
