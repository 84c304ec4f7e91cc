#pragma once

#include <string>

namespace Orvanta {

// A row of a public boss's damage ranking.
struct PubBossBoardData {
    int rankIndex = 9999;
    std::string id;
    std::string icon;
    int hit = 0;
    std::string nickname;
    bool isPlaceholder = false;
};

}  // namespace Orvanta
