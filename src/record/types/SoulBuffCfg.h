#pragma once

namespace Orvanta {

// A buff or debuff that a soul gives its character in battle.
struct SoulBuffCfg {
    // The numbers are data.
    enum class Moment : int { hit = 0, beHit = 1, enter = 2 };

    bool detectOccur() const {
        if (probability >= 0.9999f) return true;
        return probability >= 0.0001f && static_cast<float>(Random::draw()) * 0x1p-32f < probability;
    }

    bool operator==(const SoulBuffCfg&) const = default;

    int buffId = 0;
    float probability = 0;
    Moment buffType = Moment::hit;
};

}  // namespace Orvanta
