#pragma once

#include "core/base/Singleton.h"

namespace Orvanta {

// Counts what the player does, for the daily missions.
class StatisticsManager : public Singleton<StatisticsManager> {
public:
    void addPassTowerLvlTimes(int times);
    void addReinforceTimes(int times);
    void addForgeClothesTimes(int times);
    void addForgeWeaponTimes(int times);
    void addForgeHelmetTimes(int times);
    void addForgeJewelryTimes(int times);
    void addUpgrageCharTimes(int times);
    void addBuyGlodCount(int gold);
    void addPassNormalLvlTimes(int times);
    void addPassHardLvlTimes(int times);
    void addPassCoinLvlTimes(int times);
    void addBuyCopperTimes(int times);
    void addGachaTimes(int times);

    void addJoinPvpLvlTimes(int times);
};

}  // namespace Orvanta
