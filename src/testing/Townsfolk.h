#pragma once

#include <array>

namespace Orvanta {

// The made-up players who live on every game server of the stand-in, and answer in its chat.
struct Townsperson {
    const char* account;
    const char* name;
    int headIcon;
    int level;
    const char* leader;
};

// The higher the level, the greater the power: the world match goes by the one and shows the other.
inline constexpr std::array kTownsfolk{
    Townsperson{"mira", "Mira", 0, 58, "MASTER_1"}, Townsperson{"bram", "Bram", 1, 52, "HERCULE_1"},
    Townsperson{"sela", "Sela", 2, 45, "GSWORD_1"}, Townsperson{"torin", "Torin", 3, 39, "HERCULE_1"},
    Townsperson{"wren", "Wren", 4, 33, "GSWORD_1"}, Townsperson{"odo", "Odo", 0, 27, "SWORD_1"},
    Townsperson{"lark", "Lark", 1, 21, "MASTER_1"}, Townsperson{"juno", "Juno", 2, 15, "Girl_by"},
    Townsperson{"pike", "Pike", 3, 9, "SWORD_1"},   Townsperson{"fern", "Fern", 4, 4, "ASSA_1"},
};

}  // namespace Orvanta
