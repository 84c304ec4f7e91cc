/*
 * Turns calls from the game into events for registered observers. Each add method hands notify the
 * address of one IStatisticsEventObserver member together with the count, which goes on unchanged.
 * Callers therefore pass what has just been added, not a running total.
 */
#pragma once

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/activities/missions/IStatisticsEventObserver.h"

namespace Orvanta {

// Passes what the player does on to the daily missions. It counts nothing itself.
class StatisticsManager : public Singleton<StatisticsManager>, public Observable<IStatisticsEventObserver> {
    using Event = IStatisticsEventObserver;

public:
    // Asks for the DayMissionManager instance, so the constructor of that class must not rely on
    // this one being ready.
    StatisticsManager();

    // Every method here takes one int, so a name paired with the handler of another event would
    // still compile. A new event needs a member in the observer interface and a line here.
    void addPassNormalLvlTimes(int count) { notify(&Event::onAddPassNormalLvlTimes, count); }
    void addPassHardLvlTimes(int count) { notify(&Event::onAddPassHardLvlTimes, count); }
    void addPassTowerLvlTimes(int count) { notify(&Event::onAddPassTowerLvlTimes, count); }
    void addReinforceTimes(int count) { notify(&Event::onAddReinforceTimes, count); }
    void addForgeClothesTimes(int count) { notify(&Event::onAddForgeClothesTimes, count); }
    void addForgeWeaponTimes(int count) { notify(&Event::onAddForgeWeaponTimes, count); }
    void addForgeHelmetTimes(int count) { notify(&Event::onAddForgeHelmetTimes, count); }
    void addForgeJewelryTimes(int count) { notify(&Event::onAddForgeJewelryTimes, count); }
    void addBuyGlodCount(int count) { notify(&Event::onAddBuyGlodCount, count); }
    void addBuyCopperTimes(int count) { notify(&Event::onAddBuyCopperTimes, count); }
    void addGachaTimes(int count) { notify(&Event::onAddGachaTimes, count); }
    void addPassCoinLvlTimes(int count) { notify(&Event::onAddPassCoinLvlTimes, count); }
    void addJoinPvpLvlTimes(int count) { notify(&Event::onAddJoinPvpLvlTimes, count); }
    void addUpgrageCharTimes(int count) { notify(&Event::onAddUpgrageCharTimes, count); }
    void addGuildCharityTimes(int count) { notify(&Event::onAddGuildCharityTimes, count); }
    void addShareTimes(int count) { notify(&Event::onAddShareTimes, count); }
};

}  // namespace Orvanta
