#pragma once

namespace Orvanta {

// What the player had when a deed went out that nobody has answered yet. When the game is killed meanwhile,
// the next login's record tells the price, which counts for achievements.
struct OpenDeed {
    static OpenDeed begin();
    // No more than once: what has been counted since is no part of it.
    void countPrice() const;

    // None is open below 0.
    int gold = -1;
    int copper = 0;
    int spentGold = 0;
    int spentCopper = 0;
};

}  // namespace Orvanta
