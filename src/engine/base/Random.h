#pragma once

#include <cstdint>

namespace engine {

// The game's one random source: a 32-bit Mersenne twister, usable from any thread.
class Random {
public:
    static void seed(std::uint32_t seed);
    static std::uint32_t draw();
    // In [0, 1); a double, since a float could round to 1.
    static double unit();
    // In the closed range, with exactly one draw.
    static int between(int low, int high);
};

}  // namespace engine
