#pragma once

namespace Orvanta {

// What the server computes for a character: four properties and the battle point.
struct CharPropsData {
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
    int power = 0;
};

}  // namespace Orvanta
