#include "stages/modes/TravelPoints.h"

#include "core/base/ClampedNumbers.h"
#include "player/time/takeRefill.h"

namespace Orvanta {

void TravelPoints::set(int points, int freshTime) {
    m_areKnown = true;
    m_points = points;
    m_nextTime = freshTime > 0 ? std::int64_t{freshTime} + m_coolDown : 0;
    catchUp();
}

void TravelPoints::catchUp() {
    m_points += takeRefill(m_nextTime, clampedDifference(m_most, m_points), m_coolDown);
}

}  // namespace Orvanta
