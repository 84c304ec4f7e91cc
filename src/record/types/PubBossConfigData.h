#pragma once

#include <cstdint>
#include <vector>

#include "player/money/Payment.h"
#include "record/json/Json.h"

namespace Orvanta {

// Daily hours of a boss, in seconds after midnight. Both ends belong to them.
struct PubBossRange {
    int startSec = 0;
    int endSec = 0;
};

// What it costs to fight again during the cool-down, after so many fights.
struct PubBossFightCountCfg {
    void load(const JsonValue& row);

    int Id = 0;
    int Number = 0;
    int CdTime = 0;
    CoinType PriceType{};
    int Cost = 0;
};

// One type of public boss. The server works out its values; the game needs its hours and prices.
struct PubBossConfigData {
    // All but the prices.
    void load(const JsonValue& row);

    bool isActive() const;
    // A time of day in seconds; -1 while the boss is there, or when it never comes.
    int getNextStartTime() const;
    // Seconds until it goes or comes.
    int getLeftTime() const;
    // The nearest row; a free one when there is none.
    PubBossFightCountCfg getFightCountCfg(int count) const;

    // In the order of the day.
    std::vector<PubBossRange> timeRanges;
    int Id = 0;
    float Hp = 0, Attack = 0, Defence = 0, Skill = 0;
    float HpAdd = 0, AttackAdd = 0, DefenceAdd = 0, SkillAdd = 0;
    float Level = 0, AddLevel = 0, SubtractLevel = 0, LevelLimit = 0;
    // Gold, for the drum.
    int InspireCost = 0;
    std::vector<PubBossFightCountCfg> fightCounts;
};

}  // namespace Orvanta
