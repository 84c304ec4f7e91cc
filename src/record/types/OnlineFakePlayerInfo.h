#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// A player whom the server shows in the town.
struct OnlineFakePlayerMiniInfo {
    std::string ac;
    std::string name;
    std::string title;
    int level = 0;
    // The figure and what it wears.
    std::string charId;
    std::vector<std::string> equips;
};

struct OnlineFakePlayerUnlockCharInfo {
    std::string infoId;
    int starLevel = 0;
};

struct OnlineFakePlayerInfo : OnlineFakePlayerMiniInfo {
    int icon_id = 0;
    int power = 0;
    int exp = 0;
    std::vector<OnlineFakePlayerUnlockCharInfo> unlock_chars;
};

}  // namespace Orvanta
