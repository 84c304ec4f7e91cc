#pragma once

#include <vector>

#include "core/base/Singleton.h"
#include "engine/base/Geometry.h"

namespace Orvanta {

// Gravity and wind for whatever is thrown or falls.
class PhysicWorld : public Singleton<PhysicWorld> {
public:
    void getNewSpeed(float& vx, float& vy, float seconds) const;
    void getNewSpeedY(float& vy, float seconds) const;
    // Seconds until something at this height and speed is on the ground.
    float getTimeOfSpeedYToZero(float vy, float y, float groundY) const;
    bool isHitGround(float y, float groundY) const { return y <= groundY; }
    // Whether the points make a polygon with an area.
    bool checkVertex(const std::vector<Vec2>& points) const;
    // Gravity then pulls upwards; the wind stays.
    void clear();

    float getGravity() const { return m_gravity; }
    void setGravity(float gravity) { m_gravity = gravity; }
    // With the wind.
    float getAcceleratedX() const { return m_acceleratedX + m_windSpeed; }
    void setAcceleratedX(float acceleration) { m_acceleratedX = acceleration; }
    void addAcceleratedX(float acceleration) { m_acceleratedX += acceleration; }
    float getAcceleratedY() const { return m_acceleratedY; }
    void setAcceleratedY(float acceleration) { m_acceleratedY = acceleration; }
    void addAcceleratedY(float acceleration) { m_acceleratedY += acceleration; }
    void setWindSpeed(float speed) { m_windSpeed = speed; }
    std::vector<float> getOffsets() const { return m_offsets; }
    void setOffsets(std::vector<float> offsets) { m_offsets = std::move(offsets); }

private:
    static constexpr float kGravity = 3500;

    float m_gravity = -kGravity;
    float m_acceleratedX = 0;
    float m_acceleratedY = 0;
    float m_windSpeed = 0;
    std::vector<float> m_offsets;
};

}  // namespace Orvanta
