#pragma once

// The arcs of fighters and drops.
namespace Orvanta::gravity {

inline constexpr float kPull = 3500;

// With which a rise reaches this height.
inline float speedToReach(float height) {
    return std::sqrt(2 * kPull * std::max(height, 0.0f));
}

constexpr float timeToPeak(float speed) {
    return speed / kPull;
}

constexpr float heightRisen(float speed, float seconds) {
    return speed * seconds - kPull * seconds * seconds / 2;
}

constexpr float heightFallen(float seconds, float scale = 1) {
    return kPull / 2 * scale * seconds * seconds;
}

}  // namespace Orvanta::gravity
