#pragma once

#include <array>
#include <map>
#include <vector>

#include "core/base/Singleton.h"

namespace Orvanta {

// The main team and the pieces on its boards, by position, as the server has them. The game's own may be
// newer.
struct KeptFormation : Singleton<KeptFormation> {
    std::vector<int> team;
    std::array<std::map<int, int>, 3> boards;
};

}  // namespace Orvanta
