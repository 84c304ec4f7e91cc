#pragma once

#include <array>

namespace Orvanta {

class AidEntData;
class PolicyEntData;
struct AidEntInfo;
struct PolicyEntInfo;

// Attack, defence, hit points and skill.
using BaseAdds = std::array<int, 4>;

// What an aid or a formation piece adds by itself. Either argument may be null.
// An aid's fifth number is its battle point.
std::array<int, 5> getAidBaseAdds(const AidEntData* aid, const AidEntInfo* info);
BaseAdds getPolicyBaseAdds(const PolicyEntData* piece, const PolicyEntInfo* info);

// A formation piece that stands for neither a character nor an aid.
bool isPurePolicyEnt(const PolicyEntInfo* info);
bool isPurePolicyEnt(const PolicyEntData* piece);

}  // namespace Orvanta
