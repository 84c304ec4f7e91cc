#pragma once

#include <array>
#include <map>
#include <vector>

#include "core/base/Singleton.h"

namespace Orvanta {

// The main team and the pieces on its boards, by position, as the server has them. The game's own may be
// newer.
struct KeptFormation : Singleton<KeptFormation> {
    bool operator==(const KeptFormation& other) const { return team == other.team && boards == other.boards; }

    std::vector<int> team;
    std::array<std::map<int, int>, 3> boards;
    // The last upload had no answer.
    bool isLate = false;
};

}  // namespace Orvanta
