#include "stages/modes/TravelPoints.h"

#include "core/base/ClampedNumbers.h"

namespace Orvanta {

void TravelPoints::set(int points, int freshTime, std::int64_t now) {
    m_points = points;
    m_isCounting = freshTime > 0;
    m_secondsToNext = m_isCounting ? clampToInt(m_coolDown - std::max<std::int64_t>(now - freshTime, 0)) : 0;
}

bool TravelPoints::update(float dt) {
    if (!m_isCounting || (m_restOfSecond -= dt) > 0) return false;
    m_restOfSecond += 1;
    if (--m_secondsToNext > 0) return true;
    m_isCounting = m_points < m_most;
    if (!m_isCounting) return true;
    ++m_points;
    m_secondsToNext = m_coolDown;
    return true;
}

}  // namespace Orvanta
