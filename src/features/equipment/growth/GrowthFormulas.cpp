#include "features/equipment/growth/GrowthFormulas.h"

#include "core/base/ClampedNumbers.h"

namespace Orvanta {
namespace {

constexpr int kRarityBand = 20;
constexpr int kHighestTier = 5;
constexpr int kLevelCap = 999;

// Tables may hold anything; the conversion of what doesn't fit an int is undefined.
int cut(float number) {
    return std::isnan(number) ? 0 : Value(number).asInt();
}

}  // namespace

int GrowthFormulas::grownValue(int base, float strengtheningAdd, int refiningLevel) const {
    const float refined = static_cast<float>(refiningLevel) * m_parameters("equipRefinAddFactor", 0.05f);
    return cut(static_cast<float>(base) * (refined + (strengtheningAdd + 1)));
}

int GrowthFormulas::refiningNeedExp(int level, int rarity) const {
    const double factor = m_parameters("equipExpFunction_a", 2.5f);
    const float exponent =
        m_parameters("equipExpFunction_b", 1.3863f) * static_cast<float>(rarity / kRarityBand + 1);
    const int steps = level < 1 ? 1 : 2 * level - 1;
    return cut(static_cast<float>(steps) * static_cast<float>(factor * std::exp(double{exponent})));
}

RefiningProgress GrowthFormulas::refiningProgress(int totalExp, int rarity) const {
    RefiningProgress progress{.rest = totalExp};
    for (; progress.level < kLevelCap; ++progress.level) {
        progress.need = refiningNeedExp(progress.level, rarity);
        if (progress.rest < progress.need) break;
        progress.rest -= std::max(progress.need, 0);
    }
    return progress;
}

int GrowthFormulas::eatExp(int rarity, int refiningExp) const {
    const int tier = std::clamp(rarity / kRarityBand + 1, 1, kHighestTier);
    return clampedSum(cut(m_parameters("equipExpBase_" + std::to_string(tier), 1)), refiningExp);
}

bool GrowthFormulas::isMaxRefiningLevel(int level) const {
    return level >= cut(m_parameters("refinMaxLevel", 10));
}

int GrowthFormulas::transferMaterialCount(int sourceLevel, int targetRarity) const {
    const float perTier = static_cast<float>(sourceLevel) / m_parameters("equipShiftRatio_a", 1) + 1;
    return cut(perTier * static_cast<float>(targetRarity / kRarityBand + 1));
}

}  // namespace Orvanta
