#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "record/types/Ingredient.h"

namespace Orvanta {

// Times are seconds on the server's clock.

struct GoldMineExtraReward {
    std::string reward;
    float probability = 0;
    int number = 0;
};

// One mine at one level. Levels count from 1; a row of level 0 stands for none.
struct GoldMineLevelCfg {
    int id = 0;
    int level = 0;
    std::string name;
    // Not 0: it may be upgraded from here.
    int upgradeStatus = 0;
    // Seconds.
    int goldMiningTime = 0;
    int basalEarnings = 0;
    std::vector<GoldMineExtraReward> extraRewards;
    // How often a finished mine can be robbed.
    int stealNumber = 0;
    float stealReward = 0;
    float probability = 0;
    float hireAddition = 0;
    int hirePrice = 0;
    float pillageAddition = 0;
    // For the step to the next level.
    std::vector<Ingredient> upgradeItems;
};

struct GoldMineMineData {
    int level = 0;
    // Below 1 while it is idle.
    int end_time = 0;
    int earn_copper = 0;
    float addition = 1;
    int be_steal_times = 0;
    int be_steal_copper = 0;
    // Those who have beaten off being forced to work here.
    std::set<std::string> impress;
    std::map<std::string, int> thieves;
};

// Of the player's own defenders only the instance id is known.
struct GoldMineDefendData {
    // -1 when nobody stands there.
    int ch_id = -1;
    std::string info_id;
    int advance_lv = 0;
    int star_lv = 0;
};

using GoldMines = std::map<int, GoldMineMineData>;
using GoldMineDefenders = std::array<GoldMineDefendData, 3>;

// A player's mines.
struct GoldMineData {
    int steal_times = 0;
    int last_fresh_steal_time = 0;
    GoldMines info;
    GoldMineDefenders guard;
};

// Another player's, as last fetched.
struct GoldMineOnlineData : GoldMineData {
    std::string userId;
    // 0 for never.
    std::int64_t fetchTime = 0;
};

struct GoldMineLogData {
    // The numbers are data.
    enum class Event : int {
        earned = 1,
        defended = 2,
        stole = 3,
        robbed = 4,
        beatenBack = 5,
        extraRewards = 6,
        freeText = 7
    };

    Event event = Event::earned;
    // Copper.
    int params = 0;
    // The other player's, or the whole free text.
    std::string name;
    int time = 0;
    // With commas between.
    std::string rewards;
};

// A player whose mines can be visited, or who can be set to work.
struct GoldMineOnlineMiniData {
    // Empty for the player.
    std::string userId;
    std::string headIcon;
    std::string name;
    int power = 0;
};

}  // namespace Orvanta
