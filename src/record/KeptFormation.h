#pragma once

#include <array>
#include <map>
#include <vector>

#include "core/base/Singleton.h"

namespace Orvanta {

// The main team and the pieces on its boards, by position, as the server has them. The game's own may be
// newer.
struct KeptFormation : Singleton<KeptFormation> {
    using Boards = std::array<std::map<int, int>, 3>;

    // The centres are the team's.
    static Boards withoutCentres(Boards boards) {
        for (std::map<int, int>& board : boards) board.erase(0);
        return boards;
    }
    bool operator==(const KeptFormation& other) const {
        return team == other.team && withoutCentres(boards) == withoutCentres(other.boards);
    }

    std::vector<int> team;
    Boards boards;
};

}  // namespace Orvanta
