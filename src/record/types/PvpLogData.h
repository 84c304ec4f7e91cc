#pragma once

#include <string>

namespace Orvanta {

struct PvpLogOppData {
    std::string headIcon;
    std::string name;
};

// A past fight of the arena.
struct PvpLogData {
    int existTime = 0;
    int diffRank = 0;
    int score1 = 0;
    int score2 = 0;
    std::string selfIcon;
    PvpLogOppData oppData;
};

}  // namespace Orvanta
