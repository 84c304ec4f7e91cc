#pragma once

namespace Orvanta {

// The player's hits in a row. The longer the combo, the sooner it runs out.
struct ComboGauge {
    void countHit();
    void update(float dt);
    void cancel();

    int count = 0;
    // From 100 down.
    float left = 0;
    float attackFactor = 0;
    // 0 while no combo runs.
    float decaySpeed = 0;
};

}  // namespace Orvanta
