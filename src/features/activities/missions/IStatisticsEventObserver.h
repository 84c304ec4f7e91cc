/*
 * Defines one callback for each kind of action that is counted, so that whoever reports an action
 * needs to know nothing of the listeners. DayMissionManager implements them by turning each into
 * the number of a mission type. All are pure: a new one has to be added to every class that is to
 * be instantiated.
 */
#pragma once

#include "core/base/Observer.h"

namespace Orvanta {

// Hears what the player does. A count is that of one report, not a total.
class IStatisticsEventObserver : public Observer<IStatisticsEventObserver> {
public:
    virtual void onAddPassNormalLvlTimes(int count) = 0;
    virtual void onAddPassHardLvlTimes(int count) = 0;
    virtual void onAddPassTowerLvlTimes(int count) = 0;
    virtual void onAddReinforceTimes(int count) = 0;
    virtual void onAddForgeClothesTimes(int count) = 0;
    virtual void onAddForgeWeaponTimes(int count) = 0;
    virtual void onAddForgeHelmetTimes(int count) = 0;
    virtual void onAddForgeJewelryTimes(int count) = 0;
    virtual void onAddBuyGlodCount(int count) = 0;
    virtual void onAddBuyCopperTimes(int count) = 0;
    virtual void onAddGachaTimes(int count) = 0;
    virtual void onAddPassCoinLvlTimes(int count) = 0;
    virtual void onAddJoinPvpLvlTimes(int count) = 0;
    virtual void onAddUpgrageCharTimes(int count) = 0;
    virtual void onAddGuildCharityTimes(int count) = 0;
    virtual void onAddShareTimes(int count) = 0;
};

}  // namespace Orvanta
