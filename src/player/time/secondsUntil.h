#pragma once

#include "core/base/ClampedNumbers.h"
#include "server/NetWorkTime.h"

namespace Orvanta {

// Negative for a time of the server that is past.
inline int secondsUntil(std::int64_t serverTime) {
    return clampToInt(serverTime - NetWorkTime::getTime());
}

}  // namespace Orvanta
