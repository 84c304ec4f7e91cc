#include "core/base/LockClick.h"

#include <cmath>
#include <limits>
#include <memory>

namespace Orvanta {

bool LockClick::Lock(long milliseconds) {
    const double time = uptime();
    const bool isOpen = time > m_lockedUntil;
    if (isOpen) m_lockedUntil = std::numeric_limits<double>::infinity();
    if (milliseconds > 0 && std::isinf(m_lockedUntil))
        m_lockedUntil = time + static_cast<double>(milliseconds) / 1000;
    return isOpen;
}

std::function<void()> onceInHaste(std::function<void()> action) {
    constexpr long kHaste = 800;
    return [lock = std::make_shared<LockClick>(), action = std::move(action)] {
        if (lock->Lock(kHaste)) action();
    };
}

}  // namespace Orvanta
