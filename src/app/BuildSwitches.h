#pragma once

namespace Orvanta {

// What differs between the builds of the game.

// The experience that one experience scroll gives.
constexpr int getExpScrollExp() {
    return 1;
}

}  // namespace Orvanta
