#pragma once

#include "engine/base/Clock.h"

namespace Orvanta {

inline constexpr int kSecondsPerServerDay = 24 * 60 * 60;

// The server's days are counted in UTC.
inline int today() {
    return static_cast<int>(now() / kSecondsPerServerDay);
}

}  // namespace Orvanta
