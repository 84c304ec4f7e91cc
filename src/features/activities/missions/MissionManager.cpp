/*
 * Keeps the player's achievements by type, apart from the tables read from the config, and takes
 * reports of progress on them. A report changes the achievement, queues it for upload, and on
 * completion queues a banner title and tells the notices and the analytics. An achievement whose
 * predecessor is unclaimed completes without a banner. Stage tasks are only passed on to
 * StageTasks.
 */
#include "features/activities/missions/MissionManager.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "config/reading/TableFiles.h"
#include "core/base/FindRecord.h"
#include "core/files/IStreamIO.h"
#include "core/files/ResourceFiles.h"
#include "features/activities/missions/MissionCompleteHitView.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "server/pending/WaitingProgress.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

const Fields<MissionDesc> kDescFields{
    {"type", &MissionDesc::type, -1},
    {"title", &MissionDesc::title},
    {"desc", &MissionDesc::desc},
    {"formula", &MissionDesc::formula, MissionDesc::kFixed},
};

const PlayerScoped kForget([] { MissionManager::getInstance()->forgetPlayer(); });

void queueUpload(int type, const Mission& achievement) {
    // Keyed by type, so a later report replaces one that still waits. Offline nothing is queued.
    if (!isOfflineVer()) WaitingProgress::change().m_tmpCacheAchMap[type] = achievement;
}

void reportCompletion(int type) {
    NoticeManager::getInstance()->completeAch(type);
    umengadapter::logEvent("AchievementInfo", std::to_string(type));
}

}  // namespace

void MissionManager::loadAchievementFromConfig() {
    forEachObject("data/mission/achievement.json", [this](const rapidjson::Value& object) {
        Mission achievement;
        achievement.loadConfig(object);
        // A repeated type overwrites the earlier entry here, whereas emplace in loadTaskDesc keeps
        // the first.
        m_achievementTable[achievement.m_type] = achievement;
    });
}

void MissionManager::loadTaskDesc() {
    forEachElement("data/mission/taskDesc.xml", "info", [this](const TiXmlElement& element) {
        MissionDesc texts;
        kDescFields.read(&element, texts);
        m_descTable.emplace(texts.type, texts);
    });
}

Mission* MissionManager::getConfigMission(int type) {
    return findRecord(m_achievementTable, type);
}

MissionDesc* MissionManager::getMissionDesc(int type) {
    return findRecord(m_descTable, type);
}

void MissionManager::loadFromeRecord(IStreamIO& stream, int, int) {
    m_allAchievementMap.clear();
    int count = 0;
    // The count comes first, then a type before each achievement, in the order saveToRecord writes
    // them. The type is read while load's argument is evaluated, so it is set before load runs.
    for (stream >> count; count > 0; --count) {
        int type = 0;
        Mission achievement;
        achievement.load(stream >> type);
        m_allAchievementMap[type] = achievement;
    }
}

void MissionManager::saveToRecord(IStreamIO& stream) {
    stream << static_cast<int>(m_allAchievementMap.size());
    for (const auto& [type, achievement] : m_allAchievementMap) achievement.save(stream << type);
}

void MissionManager::forgetPlayer() {
    m_allAchievementMap.clear();
    m_totalAchPoint = 0;
    // Titles still waiting would otherwise be shown to the next player.
    m_bannerTitles.clear();
}

// Compares the state before and after the report: a count that goes from 3 to 5 is queued for
// upload, and one that stays at 5 is not unless the achievement has just become complete. The
// result is also true for one that was complete before but is unclaimed.
bool MissionManager::finishAchievement(int type, int value) {
    Mission* achievement = getUnclaimedMissionByType(type);
    if (!achievement) return false;
    const bool wasComplete = achievement->isComplete();
    const int before = achievement->processCount;
    achievement->isComplete(value);
    const bool isNewlyComplete = achievement->isComplete() && !wasComplete;
    if (isNewlyComplete || achievement->processCount > before) queueUpload(type, *achievement);
    if (isNewlyComplete) {
        showBannerOnce(*achievement);
        reportCompletion(type);
    }
    return achievement->isComplete();
}

// Unlike the overload for totals, this tries the banner on every report to a complete achievement.
// One held back by an unclaimed predecessor can so appear later, while isShow prevents a second
// banner and wasComplete a second report.
bool MissionManager::finishAchievement(int type, const std::string& key) {
    Mission* achievement = getUnclaimedMissionByType(type);
    if (!achievement) return false;
    const bool wasComplete = achievement->isComplete();
    if (achievement->isComplete(key)) queueUpload(type, *achievement);
    if (!achievement->isComplete()) return false;
    showBannerOnce(*achievement);
    if (!wasComplete) reportCompletion(type);
    return true;
}

void MissionManager::finishAchievementRow(int firstType, int value) {
    // A first type of 10 reports the same value to 10, 11 and 12.
    for (int type = firstType; type < firstType + 3; ++type) finishAchievement(type, value);
}

bool MissionManager::isNeedShow(const Mission& mission) const {
    if (mission.m_preType == -1) return true;
    // A predecessor that is missing from the record hides the mission just as an unclaimed one
    // does.
    const Mission* earlier = findRecord(m_allAchievementMap, mission.m_preType);
    return earlier && earlier->m_isClaimed;
}

Mission* MissionManager::getUnclaimedMissionByType(int type) {
    Mission* achievement = findRecord(m_allAchievementMap, type);
    return achievement && !achievement->m_isClaimed ? achievement : nullptr;
}

Mission* MissionManager::findGetableMissionByItemId(const std::string& itemId) {
    if (itemId.empty()) return nullptr;
    const auto isThatItem = [&itemId](const std::string& reward) {
        return ConfigDataManager::getInstance()->getRewardInfoMapByName(reward).ItemId == itemId;
    };
    // The map runs by rising type, so the lowest type wins. Claimed and unfinished achievements
    // count too.
    for (auto& [type, achievement] : m_allAchievementMap)
        if (std::ranges::any_of(achievement.rewards, isThatItem)) return &achievement;
    return nullptr;
}

void MissionManager::showBannerOnce(Mission& achievement) {
    // Returns without setting isShow when the predecessor is unclaimed, which leaves the banner to
    // a later call or to the achievement list.
    if (achievement.isShow || !isNeedShow(achievement)) return;
    addCompleteMisson(&achievement);
    achievement.isShow = true;
}

void MissionManager::addCompleteMisson(Mission* mission) {
    // The title is queued before showView, so that a run which starts there finds it.
    m_bannerTitles.push_back(mission->getTitle());
    MissionCompleteHitView::showView(mission->m_iconFile);
}

std::string MissionManager::getFrontHit() {
    if (m_bannerTitles.empty()) return "";
    std::string title = std::move(m_bannerTitles.front());
    m_bannerTitles.pop_front();
    return title;
}

void MissionManager::prepareStageTasks(const std::string& stageName, const StageInfo& stage) {
    // The draw uses both the parameters and the stage's table, so these two are set first.
    m_randomTasks = stage.taskConfig;
    setTotalLevelTasks(stage.totalTask);
    randomGenerateStageTask(stageName);
}

void MissionManager::changeStageTask(int slot, int type, int count, float lower, float upper,
                                     const std::string& text) {
    StageTasks::change(slot, {.m_type = type,
                              .m_strTarget = text,
                              .m_countTarget = count,
                              .target_cnt_a = lower,
                              .target_cnt_b = upper});
}

}  // namespace Orvanta
