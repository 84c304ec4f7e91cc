#include "battle/world/model/PhysicWorld.h"

#include <cfloat>

namespace Orvanta {

void PhysicWorld::getNewSpeed(float& vx, float& vy, float seconds) const {
    vx += getAcceleratedX() * seconds;
    getNewSpeedY(vy, seconds);
}

void PhysicWorld::getNewSpeedY(float& vy, float seconds) const {
    vy += (m_gravity + m_acceleratedY) * seconds;
}

float PhysicWorld::getTimeOfSpeedYToZero(float vy, float y, float groundY) const {
    const float acceleration = m_gravity + m_acceleratedY;
    const float speed = std::fabs(vy);
    const float toTop = -speed / acceleration;
    const float top = speed * toTop + acceleration * toTop * toTop / 2 + y - groundY;
    // What never rises above the ground has no fall.
    const float fall = std::sqrt(std::max(0.0f, -2 * top / acceleration));
    return vy >= 0 ? toTop + fall : fall - toTop;
}

bool PhysicWorld::checkVertex(const std::vector<Vec2>& points) const {
    constexpr std::size_t kMostCorners = 8;
    constexpr float kLeastDistance = 0.05f;
    std::vector<Vec2> corners;
    for (std::size_t i = 0; i < std::min(points.size(), kMostCorners); ++i) {
        const auto isApart = [&](const Vec2& corner) { return corner.distance(points[i]) >= kLeastDistance; };
        if (std::ranges::all_of(corners, isApart)) corners.push_back(points[i]);
    }
    if (corners.size() < 3) return false;

    float area = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const Vec2& next = points[(i + 1) % points.size()];
        area += (points[i].x * next.y - points[i].y * next.x) / 2;
    }
    return std::fabs(area) > FLT_EPSILON;
}

void PhysicWorld::clear() {
    m_gravity = kGravity;
    m_acceleratedX = 0;
    m_acceleratedY = 0;
}

}  // namespace Orvanta
