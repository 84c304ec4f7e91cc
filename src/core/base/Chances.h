#pragma once

#include <vector>

namespace Orvanta {

// An index drawn with the probability that its weight has among all; -1 when they sum up to 0.
int ChooseProbability(const std::vector<float>& weights);
// The first of the largest values; 0 when none is positive.
int ChooseMaxInFloatArray(const std::vector<float>& values);

}  // namespace Orvanta
