#pragma once

#include <string>

namespace Orvanta {

// The bonuses are -1 until they are computed for the level.
struct GuildBuildingData {
    std::string name;
    int level = 0;
    int atk = -1;
    int def = -1;
    int hp = -1;
    int skill = -1;
};

}  // namespace Orvanta
