#pragma once

#include <string>

namespace Orvanta {

struct RefiningProgress {
    int level = 0;
    // For the next level, and what is there of it.
    int need = 0;
    int rest = 0;
};

// The numbers of strengthening, refining and transfer. Game and server each bring their own parameters.
class GrowthFormulas {
public:
    using Parameters = float (*)(const std::string& key, float missing);

    explicit GrowthFormulas(Parameters parameters) : m_parameters(parameters) {}

    int grownValue(int base, float strengtheningAdd, int refiningLevel) const;
    int refiningNeedExp(int level, int rarity) const;
    RefiningProgress refiningProgress(int totalExp, int rarity) const;
    int eatExp(int rarity, int refiningExp) const;
    bool isMaxRefiningLevel(int level) const;
    int transferMaterialCount(int sourceLevel, int targetRarity) const;

private:
    Parameters m_parameters;
};

}  // namespace Orvanta
