#pragma once

#include <cstdint>

namespace Orvanta {

// The points that travels take. Between the server's replies they come back here, one with each cool-down.
class TravelPoints {
public:
    TravelPoints() = default;
    TravelPoints(int most, int coolDownSeconds) : m_most(most), m_coolDown(coolDownSeconds) {}

    // The running cool-down began at `freshTime`, by the server's clock; 0 or less says that none runs.
    void set(int points, int freshTime);
    // Adds those that have come back since.
    void catchUp();

    // Not before the server has told them.
    bool areKnown() const { return m_areKnown; }
    int getPoints() const { return m_points; }
    int getMost() const { return m_most; }
    // Of the server; 0 when no point is on its way.
    std::int64_t getNextTime() const { return m_nextTime; }

private:
    int m_most = 0;
    int m_coolDown = 1;
    int m_points = 0;
    bool m_areKnown = false;
    std::int64_t m_nextTime = 0;
};

}  // namespace Orvanta
