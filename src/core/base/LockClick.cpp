#include "core/base/LockClick.h"

#include <limits>

namespace Orvanta {

bool LockClick::Lock(long milliseconds) {
    const double time = uptime();
    if (time <= m_lockedUntil) return false;
    m_lockedUntil = milliseconds > 0 ? time + static_cast<double>(milliseconds) / 1000
                                     : std::numeric_limits<double>::infinity();
    return true;
}

}  // namespace Orvanta
