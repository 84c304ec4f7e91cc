#pragma once

namespace Orvanta {

// What the boss duel left of a character.
struct PveDuelCharData {
    int charInstanceId = 0;
    int leftHp = 0;
    int leftSp = 0;
};

}  // namespace Orvanta
