#pragma once

#include <array>

#include "core/base/ClampedNumbers.h"

namespace Orvanta {

class AidEntData;
class PolicyEntData;
struct AidEntInfo;
struct PolicyEntInfo;

// Attack, defence, hit points and skill.
using BaseAdds = std::array<int, 4>;

inline void addTo(BaseAdds& sums, const BaseAdds& adds) {
    for (std::size_t i = 0; i < sums.size(); ++i) sums[i] = clampedSum(sums[i], adds[i]);
}

// What an aid or a formation piece adds by itself. Either argument may be null.
// An aid's fifth number is its battle point.
std::array<int, 5> getAidBaseAdds(const AidEntData* aid, const AidEntInfo* info);
BaseAdds getPolicyBaseAdds(const PolicyEntData* piece, const PolicyEntInfo* info);

// A formation piece that stands for neither a character nor an aid.
bool isPurePolicyEnt(const PolicyEntInfo* info);
bool isPurePolicyEnt(const PolicyEntData* piece);

}  // namespace Orvanta
