#include "battle/actors/hits/ComboGauge.h"

#include <limits>

namespace Orvanta {
namespace {

struct Grade {
    int mostHits;
    float attackFactor;
    float decaySpeed;
};

constexpr Grade kGrades[] = {{30, 0.1f, 20},
                             {50, 0.2f, 28.57143f},
                             {100, 0.3f, 40},
                             {300, 0.4f, 66.666664f},
                             {std::numeric_limits<int>::max(), 0.5f, 133.33333f}};

}  // namespace

void ComboGauge::countHit() {
    ++count;
    left = 100;
    const Grade& grade = *std::ranges::lower_bound(kGrades, count, {}, &Grade::mostHits);
    attackFactor = grade.attackFactor;
    decaySpeed = grade.decaySpeed;
}

void ComboGauge::update(float dt) {
    left -= decaySpeed * dt;
    if (left < 0) cancel();
}

void ComboGauge::cancel() {
    count = 0;
    left = decaySpeed = 0;
}

}  // namespace Orvanta
