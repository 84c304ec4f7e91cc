#pragma once

#include <set>
#include <string>
#include <vector>

#include "config/GameTypes.h"
#include "record/types/Ingredient.h"
#include "record/types/SoulBuffCfg.h"

namespace Orvanta {

struct SoulUICfg {
    int soul = -1;
    std::string name;
    // The picture.
    std::string ui;
    // Negative for none.
    int job1 = -1;
    int job2 = -1;
};

// What the step from a level, or from an advance level, to the next one takes.
struct SoulStepCfg {
    bool exists() const { return soul >= 0; }

    int soul = -1;
    // Copper.
    int cost = 0;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
    std::vector<Ingredient> items;
};

struct SoulLevelCfg : SoulStepCfg {
    int level = -1;
    // The advance level without which the soul can't leave this level.
    int rarityLimit = -1;
};

struct SoulAdvanceLevelCfg : SoulStepCfg {
    SoulAdvanceLevelCfg() { cost = -1; }

    // The advance level.
    int quality = -1;
    int levelLimit = 100;
    std::string buffDes;
    std::vector<SoulBuffCfg> buffs;
};

// One yield of decomposing.
struct SoulDecomposeCfg {
    bool isCertain() const { return probability >= 0.999999f; }

    int soul = 0;
    // The material that is used up.
    std::string decompose;
    std::string reward;
    float probability = 0;
    int numberMin = 1;
    int numberMax = 1;
};

// The summon that is made while so many lamps burn.
struct SoulLightCfg {
    bool exists() const { return light >= 0; }

    int light = -1;
    float probability = 1;
    // Star coins, or else gold.
    int cost1 = 1;
    int cost2 = 1;
};

// All that the tables say of one soul.
struct SoulCfg {
    std::string getDecompose() const { return decomposes.empty() ? "" : decomposes.front().decompose; }

    int soul = 0;
    std::string name;
    std::string ui;
    std::set<JobType> jobs;
    // Each row stands at the index of its level; rows that fill a gap don't exist.
    std::vector<SoulLevelCfg> levels;
    std::vector<SoulAdvanceLevelCfg> advances;
    std::vector<SoulDecomposeCfg> decomposes;
};

}  // namespace Orvanta
