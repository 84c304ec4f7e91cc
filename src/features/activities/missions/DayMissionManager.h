#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/activities/missions/IDayMissionObserver.h"
#include "features/activities/missions/IStatisticsEventObserver.h"
#include "record/json/Json.h"
#include "record/types/Mission.h"

namespace Orvanta {

// A chest along the day's vitality.
struct DayMissionChestCfg {
    std::vector<std::string> rewards;
    // The vitality that opens it.
    int active = 100;
};

// The day's missions, the vitality that they bring, and the chests that it opens.
class DayMissionManager : public Singleton<DayMissionManager>,
                          public IStatisticsEventObserver,
                          public Observable<IDayMissionObserver> {
public:
    static constexpr int kShareType = 800016;
    static constexpr int kHardStagesType = 800002;
    static constexpr int kTowerType = 800003;

    void loadDayMissionConfig();
    // Replaces the chests, when the member is a list.
    void loadChestInfoConfig(const JsonValue& config, const char* key);
    void loadOnlineRecord(const JsonValue& record);
    // The offline game's own day; `force` begins a new one at once.
    void gernerateDayMissionRecord(bool force);
    void loadFromJson(JsonDocument& document);
    void saveToJson(JsonDocument& document) const;
    // The tables stay.
    void forgetPlayer();

    // The server's day is over.
    bool needRefreshData() const;
    // When the server begins the next day.
    int getDayEnd() const { return m_refreshTime; }
    // Whether a request went out; the observers hear its end.
    bool reqRefreshData();

    std::map<std::string, Mission>& getDayMissionRecordInfo() { return m_dayMissions; }
    Mission* getDayMissionRecordByKey(const std::string& id);
    // True when the last mission of that type is complete.
    bool addCheckFinish(int type, int count);
    void hadClaimedMission(const std::string& id);
    void addVitality(int vitality);

    // The list grows to hold the index: a reference is good until the next call.
    DayMissionChestCfg& getChestInfo(int index);
    std::vector<std::string> getChestRewards(int index) { return getChestInfo(index).rewards; }
    int getChestActive(int index) { return getChestInfo(index).active; }
    int getMaxChestActive() const;
    bool hasGetChest(unsigned index) const;
    void setHasGetChest(unsigned index);

    void onAddPassNormalLvlTimes(int count) override;
    void onAddPassHardLvlTimes(int count) override { addCheckFinish(kHardStagesType, count); }
    void onAddPassTowerLvlTimes(int count) override { addCheckFinish(kTowerType, count); }
    void onAddReinforceTimes(int count) override { addCheckFinish(800004, count); }
    void onAddForgeClothesTimes(int count) override { addCheckFinish(800005, count); }
    void onAddForgeWeaponTimes(int count) override { addCheckFinish(800006, count); }
    void onAddForgeHelmetTimes(int count) override { addCheckFinish(800007, count); }
    void onAddForgeJewelryTimes(int count) override { addCheckFinish(800008, count); }
    void onAddBuyGlodCount(int count) override { addCheckFinish(800009, count); }
    void onAddBuyCopperTimes(int count) override { addCheckFinish(800010, count); }
    void onAddGachaTimes(int count) override { addCheckFinish(800011, count); }
    void onAddPassCoinLvlTimes(int count) override { addCheckFinish(800012, count); }
    void onAddJoinPvpLvlTimes(int count) override { addCheckFinish(800013, count); }
    void onAddUpgrageCharTimes(int count) override { addCheckFinish(800014, count); }
    void onAddGuildCharityTimes(int count) override { addCheckFinish(800015, count); }
    void onAddShareTimes(int count) override { addCheckFinish(kShareType, count); }

    // By id.
    std::map<std::string, Mission> m_dayMissions;
    int m_vitality = 0;
    std::vector<bool> m_hasGetChestRecord;
    // When the offline day began; negative before the first.
    long m_lastRandomTime = -1;

private:
    void loadChests(const JsonValue& list);
    void queueUpload(const std::string& id, const Mission& mission) const;
    void takeWaitingProgress(const JsonValue& record);

    std::map<std::string, Mission> m_missionTable;
    std::vector<DayMissionChestCfg> m_chests;
    int m_refreshTime = 0;
};

}  // namespace Orvanta
