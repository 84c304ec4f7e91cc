#pragma once

namespace Orvanta {

// The scene of the draws.
class GatyaUI {
public:
    // Seconds to the next free normal and rare draw.
    static inline int s_leftTime1 = 0;
    static inline int s_leftTime2 = 0;
};

}  // namespace Orvanta
