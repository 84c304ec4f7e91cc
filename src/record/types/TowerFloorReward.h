#pragma once

#include <string>
#include <vector>

namespace Orvanta {

struct TowerFloorReward {
    std::vector<std::string> rewards;
    int copper = 0;
};

}  // namespace Orvanta
