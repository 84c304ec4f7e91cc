#pragma once

#include <cstdint>

namespace Orvanta {

// The points that travels take. Between the server's replies they come back here, one with each cool-down.
class TravelPoints {
public:
    TravelPoints() = default;
    TravelPoints(int most, int coolDownSeconds) : m_most(most), m_coolDown(coolDownSeconds) {}

    // The running cool-down began at `freshTime`; 0 or less says that none runs.
    void set(int points, int freshTime, std::int64_t now);
    // True when a whole second has passed.
    bool update(float dt);

    int getPoints() const { return m_points; }
    int getMost() const { return m_most; }
    // 0 or less when no point is on its way.
    int getSecondsToNext() const { return m_secondsToNext; }

private:
    int m_most = 0;
    int m_coolDown = 1;
    int m_points = 0;
    int m_secondsToNext = 0;
    bool m_isCounting = false;
    float m_restOfSecond = 1;
};

}  // namespace Orvanta
