#pragma once

#include "core/Singleton.h"

namespace Orvanta {

// Plays the game by itself, for tests that run unattended.
class FakeFighter : public Singleton<FakeFighter> {
public:
    // Whether it is at its third mode, the whole game, in which nothing may stand in its way.
    static bool IsModeThree();

    // It plays its list of stages now.
    bool m_faking = false;
};

}  // namespace Orvanta
