#pragma once

namespace Orvanta {

// A place where the road changes its slope.
struct LandPoint {
    int x = 0;
    float y = 0;
};

}  // namespace Orvanta
