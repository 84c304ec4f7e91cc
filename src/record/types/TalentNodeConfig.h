#pragma once

#include <string>

namespace Orvanta {

// One talent: its price in copper, and what it adds.
struct TalentNodeConfig {
    std::string name;
    int cost = 9999;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
};

}  // namespace Orvanta
