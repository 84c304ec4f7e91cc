#pragma once

namespace Orvanta {

// What differs between the builds of the game.

// The experience that one experience scroll gives.
constexpr int getExpScrollExp() {
    return 1;
}

// Tells the servers which messages this build understands.
constexpr int getGameInnerVersion() {
    return 3;
}

}  // namespace Orvanta
