#pragma once

#include <array>
#include <map>
#include <tuple>
#include <vector>

#include "core/base/Singleton.h"

namespace Orvanta {

// The main team, its aids and the pieces on its boards, by position, as the server has them. The game's own
// may be newer.
struct KeptFormation : Singleton<KeptFormation> {
    using Boards = std::array<std::map<int, int>, 3>;

    // The centres are the team's, and some servers leave out empty places.
    bool operator==(const KeptFormation& other) const { return listTaken() == other.listTaken(); }

    std::vector<int> team;
    std::array<int, 3> aids{-1, -1, -1};
    Boards boards;
    // The matched ones of each colour, which follow from the boards.
    std::array<std::array<int, 4>, 3> lines{};

private:
    std::tuple<std::vector<int>, std::array<int, 3>, Boards> listTaken() const {
        std::vector<int> heroes = team;
        while (!heroes.empty() && heroes.back() < 0) heroes.pop_back();
        Boards pieces = boards;
        for (std::map<int, int>& board : pieces)
            std::erase_if(board, [](const auto& place) { return place.first == 0 || place.second < 0; });
        return {heroes, aids, pieces};
    }
};

}  // namespace Orvanta
