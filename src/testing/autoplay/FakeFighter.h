#pragma once

namespace Orvanta {

// Plays the game by itself, for tests.
class FakeFighter {
public:
    // Whether it is at its third mode, in which nothing may stand in its way.
    static bool IsModeThree();
};

}  // namespace Orvanta
