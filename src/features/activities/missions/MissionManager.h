#pragma once

#include <deque>
#include <map>
#include <string>

#include "battle/world/files/StageInfo.h"
#include "core/base/Singleton.h"
#include "features/activities/missions/tasks/StageTasks.h"
#include "record/types/IDataIO.h"
#include "record/types/Mission.h"

namespace Orvanta {

// The texts of a type of mission, and how its target follows the character's level.
struct MissionDesc {
    // With any other formula the target falls.
    static constexpr int kFixed = -1;
    static constexpr int kRising = 0;

    std::string desc;
    std::string title;
    int formula = kFixed;
    int type = -1;
};

// The player's achievements with their banners, and the front of the stages' tasks.
class MissionManager : public Singleton<MissionManager>, public IDataIO {
public:
    void loadAchievementFromConfig();
    void loadCommonTask() { m_stageTasks.loadCommonTasks(); }
    void loadTaskDesc();
    // Of the tables; null when absent.
    Mission* getConfigMission(int type);
    MissionDesc* getMissionDesc(int type);

    void loadFromeRecord(IStreamIO& stream, int major, int minor) override;
    void saveToRecord(IStreamIO& stream) override;
    // The tables stay.
    void forgetPlayer();

    // Reports a total, or the name of what was done, to the achievement of this type; true when it completes
    // it.
    bool finishAchievement(int type, int value);
    bool finishAchievement(int type, const std::string& key);
    // To a row of three, whose types follow each other.
    void finishAchievementRow(int firstType, int value);
    // Whether what must come before it is claimed.
    bool isNeedShow(const Mission& mission) const;
    // Null when it is missing or claimed.
    Mission* getUnclaimedMissionByType(int type);
    // The first achievement that gives this item, or null.
    Mission* findGetableMissionByItemId(const std::string& itemId);

    // Queues its banner.
    void addCompleteMisson(Mission* mission);
    bool hasNextHit() const { return !m_bannerTitles.empty(); }
    // Takes the next title off the queue; empty when there is none.
    std::string getFrontHit();

    // Draws the tasks of the stage that the player is about to enter: the three steps below.
    void prepareStageTasks(const std::string& stageName, const StageInfo& stage);
    void setTotalLevelTasks(const std::map<int, Mission>& tasks) { m_stageTasks.setStageTable(tasks); }
    // One for each of `m_randomTasks`.
    void randomGenerateStageTask(const std::string& stageName) {
        m_stageTasks.draw(stageName, m_randomTasks);
    }
    void checkStageTaskIsComplete(const std::string& stageName) { m_stageTasks.check(stageName); }
    // What a stage's script says of its tasks.
    void stageTaskFinish(int slot) { StageTasks::finish(slot); }
    void stageTaskFailed(int slot) { StageTasks::fail(slot); }
    void changeStageTask(int slot, int type, int count, float lower, float upper, const std::string& text);

    std::map<int, TaskRandomParam> m_randomTasks;
    // By type.
    std::map<int, Mission> m_allAchievementMap;
    int m_totalAchPoint = 0;

private:
    void showBannerOnce(Mission& achievement);

    std::map<int, Mission> m_achievementTable;
    std::map<int, MissionDesc> m_descTable;
    std::deque<std::string> m_bannerTitles;
    StageTasks m_stageTasks;
};

}  // namespace Orvanta
