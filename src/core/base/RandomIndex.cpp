#include "core/base/RandomIndex.h"

#include <algorithm>
#include <cstdlib>
#include <mutex>

namespace Orvanta {

float randomShare() {
    // The tables load on a thread of their own, and the sequence has no lock.
    static std::mutex lock;
    const std::lock_guard guard(lock);
    constexpr float kScale = 1.0f / 2147483648.0f;
    return static_cast<float>(lrand48()) * kScale;
}

std::size_t randomIndex(std::size_t count) {
    // The product can round up to the count.
    return std::min(static_cast<std::size_t>(randomShare() * static_cast<float>(count)), count - 1);
}

}  // namespace Orvanta
