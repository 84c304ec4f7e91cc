#pragma once

#include <string>

namespace Orvanta {

// A row of the arena's ranking.
struct PvpBoardData {
    std::string id;
    std::string name;
    std::string icon;
    int rank = -1;
    int winNum = 0;
    int loseNum = 0;
};

}  // namespace Orvanta
