#include "battle/actors/entity/ObjTimer.h"

namespace Orvanta {

void ObjTimer::update(float dt) {
    if (m_delay > 0) {
        m_delay -= dt;
        if (m_delay > 0) return;
    }
    if (m_isStop) return;
    m_elapsed += dt;
    if (m_elapsed < m_interval) return;

    if (m_repeatTimes >= 1) --m_repeatTimes;
    if (m_repeatTimes == 0) m_isStop = true;
    if (m_callback) m_callback();
    if (!m_isStop) m_elapsed -= m_interval;
}

}  // namespace Orvanta
