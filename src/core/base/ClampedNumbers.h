#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Orvanta {

// Sums and products of numbers that the server sends: they stop at the bounds of an int.

constexpr int clampToInt(std::int64_t value) {
    return static_cast<int>(
        std::clamp<std::int64_t>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

constexpr int clampedSum(int a, int b) {
    return clampToInt(std::int64_t{a} + b);
}

constexpr int clampedDifference(int a, int b) {
    return clampToInt(std::int64_t{a} - b);
}

constexpr int clampedProduct(int a, int b) {
    return clampToInt(std::int64_t{a} * b);
}

}  // namespace Orvanta
