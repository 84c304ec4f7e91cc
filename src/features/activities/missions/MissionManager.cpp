#include "features/activities/missions/MissionManager.h"

namespace Orvanta {

void MissionManager::loadAchievementFromConfig() {
    NOT_BUILT("MissionManager::loadAchievementFromConfig");
}

void MissionManager::loadCommonTask() {
    NOT_BUILT("MissionManager::loadCommonTask");
}

void MissionManager::loadTaskDesc() {
    NOT_BUILT("MissionManager::loadTaskDesc");
}

bool MissionManager::finishAchievement(int, int) {
    return NOT_BUILT("MissionManager::finishAchievement");
}

void MissionManager::finishAchievementRow(int firstType, int value) {
    for (int type = firstType; type < firstType + 3; ++type) finishAchievement(type, value);
}

void MissionManager::setTotalLevelTasks(const std::map<int, Mission>&) {
    NOT_BUILT("MissionManager::setTotalLevelTasks");
}

void MissionManager::randomGenerateStageTask(const std::string&) {
    NOT_BUILT("MissionManager::randomGenerateStageTask");
}

bool MissionManager::isNeedShow(const Mission&) const {
    return NOT_BUILT("MissionManager::isNeedShow");
}

Mission* MissionManager::getUnclaimedMissionByType(int) {
    return NOT_BUILT("MissionManager::getUnclaimedMissionByType");
}

bool MissionManager::finishAchievement(int, const std::string&) {
    return NOT_BUILT("MissionManager::finishAchievement");
}

void MissionManager::checkStageTaskIsComplete(const std::string&) {
    NOT_BUILT("MissionManager::checkStageTaskIsComplete");
}

void MissionManager::stageTaskFinish(int) {
    NOT_BUILT("MissionManager::stageTaskFinish");
}

void MissionManager::stageTaskFailed(int) {
    NOT_BUILT("MissionManager::stageTaskFailed");
}

void MissionManager::changeStageTask(int, int, int, float, float, const std::string&) {
    NOT_BUILT("MissionManager::changeStageTask");
}

}  // namespace Orvanta
