#pragma once

#include <string>
#include <unordered_map>

#include "core/base/Singleton.h"
#include "features/activities/ActivityInfo.h"

namespace Orvanta {

// What activities reward; the numbers stand in tables and replies.
enum class ActivityType : int {
    EnemyKilled = 4,
    StagePassed = 5,
    OnlineTime = 6,
    CharacterPower = 7,
    ItemUsed = 12,
    TeamLevel = 13,
    SignIn = 17,
    LevelRewards = 25,
    ForeverCard = 29,
    GachaChanceUp = 31,
    OfflineRewards = 43,
    MonthCard = 44,
    TimeLimitedCharGacha = 45,
    DoubleCharge = 46,
    HalfPriceEnergy = 48,
    GrowthFund = 50,
};

// The player's activities, with the progress of their steps.
class ActivityRecord : public Singleton<ActivityRecord> {
public:
    using Activities = std::unordered_map<std::string, ActivityInfo>;

    // Adds, updates and drops activities as the configuration has them.
    void syncWithConfig();
    // Those of the server take the place of the stored ones.
    void applyServerActivitys(const Activities& activities);
    // The player did something that activities of this type reward.
    void finishActivity(ActivityType type, const std::string& key, int value);
    // What the drops of a stage are multiplied by, and the activity that says so.
    int getNormalStageGetFactor() const;
    std::string getNormalStageGetFactorActivityId() const;
    int getHardStageGetFactor() const;
    std::string getHardStageGetFactorActivityId() const;
    bool isHalfEnergyCostActived() const;
    bool isDoubleChargeActived() const;
    bool isHalfGoldBuyEnergyActived() const;
    // Null when there is none; those that it finds to be over are marked as ended.
    const ActivityInfo* getGachaChanceUpActivedActivity();
    bool gachaChanceUpActived() { return getGachaChanceUpActivedActivity(); }
    // Of the gacha's two lists: what is likelier now, or the rest.
    std::vector<std::string> getGachaChanceUpDetail(int slot, bool asTargets);
    // The first of its type, or null.
    const ActivityInfo* getActivityByType(ActivityType type) const;
    bool isActived(ActivityType type) const;
    bool isTimelimitedCharGachaActived() const;
    bool isNeedShowGrowFoundNewBtn() const;
    // The activity to announce, or null.
    const ActivityInfo* fetchAdvanceNoticeActivity();

    Activities m_activityContainer;
    // The last reward that was claimed.
    std::string m_tempRewardId;
    int m_tempRewardCount = 0;
};

}  // namespace Orvanta
