#pragma once

namespace Orvanta {

class BaseWorld;

// The span of a world that something may be in.
struct XLimits {
    // The whole world, but for a margin at each end.
    static XLimits ofWorld(const BaseWorld& world, float margin = 0);
    // The span that the map is shut to, while it is; else the above.
    static XLimits ofMap(const BaseWorld& world, float margin = 0);

    float clamp(float x) const { return isEndless ? x : std::max(min, std::min(x, max)); }
    bool isAtOrBeyond(float x) const { return !isEndless && (x <= min || x >= max); }

    float min = 0;
    float max = 0;
    // A ring that isn't shut.
    bool isEndless = false;
};

}  // namespace Orvanta
