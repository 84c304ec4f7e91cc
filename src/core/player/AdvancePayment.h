#pragma once

namespace Orvanta {

// Money that the game has taken off already, before the server hears what it is for: until the request is out
// the server has so much more.
struct AdvancePayment {
    static void settle() { gold = copper = 0; }

    static inline int gold = 0;
    static inline int copper = 0;
};

}  // namespace Orvanta
