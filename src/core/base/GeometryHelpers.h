#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Orvanta {

// Degrees from 0 to 360, counter-clockwise from the negative x axis.
inline float getAngleOfVec(float x, float y) {
    constexpr float kPi = std::numbers::pi_v<float>;
    return (std::atan2(y, x) + kPi) / kPi * 180;
}

// The scale at which c by d fits into a by b.
inline float getLimitScale(float a, float b, float c, float d) {
    return std::min(a / c, b / d);
}

// Whether the ranges a..b and c..d meet.
inline bool isIntersect(float a, float b, float c, float d) {
    return a <= d && c <= b;
}

}  // namespace Orvanta
