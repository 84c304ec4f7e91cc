#include "engine/base/Random.h"

#include <mutex>
#include <random>

namespace engine {
namespace {

struct Source {
    std::mutex lock;
    std::mt19937 twister;
};

Source& source() {
    static auto* shared = new Source;  // preloading threads may draw while the process ends
    return *shared;
}

}  // namespace

void Random::seed(std::uint32_t seed) {
    const std::lock_guard guard(source().lock);
    source().twister.seed(seed);
}

std::uint32_t Random::draw() {
    const std::lock_guard guard(source().lock);
    return source().twister();
}

double Random::unit() {
    return draw() * 0x1p-32;
}

int Random::between(int low, int high) {
    if (high < low) return low;
    const std::uint64_t count = static_cast<std::uint64_t>(static_cast<std::int64_t>(high) - low) + 1;
    return static_cast<int>(low + static_cast<std::int64_t>((draw() * count) >> 32));
}

}  // namespace engine
