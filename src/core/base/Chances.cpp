#include "core/base/Chances.h"

#include <limits>
#include <numeric>

namespace Orvanta {

int ChooseProbability(const std::vector<float>& weights) {
    const float sum = std::accumulate(weights.begin(), weights.end(), 0.0f);
    if (sum == 0) return -1;
    const float low = std::min(sum, 0.0f);
    const float high = std::max(sum, 0.0f);
    float drawn = low + (high - low) * static_cast<float>(Random::unit());
    for (std::size_t i = 0; i < weights.size(); ++i) {
        if (drawn < weights[i]) return static_cast<int>(i);
        drawn -= weights[i];
    }
    // Rounding can leave a rest.
    return static_cast<int>(weights.size()) - 1;
}

int ChooseMaxInFloatArray(const std::vector<float>& values) {
    int index = 0;
    float largest = std::numeric_limits<float>::min();
    for (std::size_t i = 0; i < values.size(); ++i) {
        if (values[i] <= largest) continue;
        largest = values[i];
        index = static_cast<int>(i);
    }
    return index;
}

}  // namespace Orvanta
