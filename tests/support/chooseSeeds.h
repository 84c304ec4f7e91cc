#pragma once

#include <numeric>
#include <vector>

#include "support/readSetting.h"

namespace Orvanta {

// For a test that chance leads. SEEDS=200 plays more of them, FIRST=1000 others.
inline std::vector<int> chooseSeeds(int usual) {
    std::vector<int> seeds(readSetting("SEEDS", usual));
    std::iota(seeds.begin(), seeds.end(), readSetting("FIRST", 0));
    return seeds;
}

}  // namespace Orvanta
