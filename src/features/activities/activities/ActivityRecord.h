#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "core/base/Singleton.h"
#include "features/activities/activities/ActivityEnergyConfig.h"
#include "features/activities/activities/AdvanceNoticeQueue.h"
#include "record/IAccountObserver.h"
#include "record/types/ActivityInfo.h"
#include "record/types/IDataIO.h"
#include "server/downloads/IImageDownloaderObserver.h"

namespace Orvanta {

// The player's activities, with the progress of their steps. The server's copies replace them; between its
// replies the same rules keep them current here.
class ActivityRecord : public IDataIO,
                       public Singleton<ActivityRecord>,
                       public IAccountObserver,
                       public IImageDownloaderObserver {
public:
    using Activities = std::unordered_map<std::string, ActivityInfo>;

    ActivityRecord();
    ~ActivityRecord() override;

    // False without an id.
    bool addActivity(const ActivityInfo& activity);
    bool removeActivity(const std::string& id) { return m_activityContainer.erase(id) > 0; }
    void removeEndedActivities();
    void clearAllData() { m_activityContainer.clear(); }
    // Those of the server take the place of the stored ones.
    void applyServerActivitys(const Activities& activities);
    // The offline game's come from the table, and keep their progress.
    void syncWithConfig();
    void loadFromeRecord(IStreamIO& stream, int, int) override;
    void saveToRecord(IStreamIO& stream) override;

    // The player did something that activities of this type reward.
    void finishActivity(ActivityType type, const std::string& key, int value);
    // Whether the activity's type has a rule that takes the place of the common one.
    bool processNewSpecialActivity(ActivityInfo& activity, ActivityExtraInfo& step, const std::string& key,
                                   int value);
    void onAddPassNormalLvlTimes(int count);

    // Null when there is none.
    ActivityInfo* findActivity(const std::string& id);
    const ActivityInfo* getActivityByType(ActivityType type) const;
    bool isActived(ActivityType type) const;
    bool isHalfEnergyCostActived() const;
    bool isDoubleChargeActived() const;
    bool isHalfGoldBuyEnergyActived() const;
    bool isTimelimitedCharGachaActived() const;
    bool isNeedShowGrowFoundNewBtn() const;

    // What the drops of a stage are multiplied by, and the activity that says so.
    int getNormalStageGetFactor() { return getFactor(ActivityType::NormalDropFactor); }
    int getHardStageGetFactor() { return getFactor(ActivityType::HardDropFactor); }
    std::string getNormalStageGetFactorActivityId() { return getRunningId(ActivityType::NormalDropFactor); }
    std::string getHardStageGetFactorActivityId() { return getRunningId(ActivityType::HardDropFactor); }
    const ActivityInfo* getGachaChanceUpActivedActivity() { return findRunning(ActivityType::GachaChanceUp); }
    bool gachaChanceUpActived() { return getGachaChanceUpActivedActivity(); }
    // Of the gacha's two lists: what is likelier now, or the rest.
    std::vector<std::string> getGachaChanceUpDetail(int slot, bool asTargets);

    // The activity to announce, or null.
    const ActivityInfo* fetchAdvanceNoticeActivity() { return m_advanceNotices.fetch(); }
    void hadShowAdvanceNoticeActivity() { m_advanceNotices.advance(); }
    // What the draws of the running events have.
    std::vector<std::string> listDrawnItems();
    std::string fetchActivityGachaTempRewardId();

    void OBS_OnRecoardLoaded() override;
    void OBS_OnImageDownloaded(const std::string& url) override { m_advanceNotices.onDownloadEnded(url); }

    Activities m_activityContainer;
    // Of the last claim or draw.
    std::string m_tempRewardId;
    int m_tempRewardCount = 0;
    ActivityEnergyConfig m_energyConfig;
    int m_gachaScore = 0;

private:
    void advance(ActivityInfo& activity, const std::string& key, int value);
    // Those that it finds past their time are marked as ended.
    const ActivityInfo* findRunning(ActivityType type);
    int getFactor(ActivityType type);
    std::string getRunningId(ActivityType type);

    AdvanceNoticeQueue m_advanceNotices;
};

}  // namespace Orvanta
