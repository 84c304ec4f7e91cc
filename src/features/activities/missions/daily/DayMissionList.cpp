#include "features/activities/missions/daily/DayMissionList.h"

#include "app/Navigation.h"
#include "app/platform/services/ShareMgr.h"
#include "core/windows/ModuleUI.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/daily/DayMissionItemNode.h"
#include "player/money/CurrencyReports.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "server/ServerSession.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"

namespace Orvanta {
namespace {

bool isListed(const Mission& mission) {
    const StageRecordManager& stages = *StageRecordManager::getInstance();
    if (mission.m_type == DayMissionManager::kShareType && !ShareMgr::isEnabled()) return false;
    if (mission.m_type == DayMissionManager::kHardStagesType &&
        !stages.checkStageIsUnlockWithDif("stage1", SectionDifficulty::Hard))
        return false;
    if (mission.m_type == DayMissionManager::kTowerType &&
        !GameRecord::getInstance()->getFuncIsUnlock(FuncUIType::Tower))
        return false;
    return mission.unlockStage.empty() ||
           stages.checkStageIsUnlockWithDif(mission.unlockStage, SectionDifficulty::Normal);
}

void goTo(const Mission& mission) {
    // With its way out the town would open it again before a slow answer leads on.
    ModuleUI::popWindowAtOnce();
    navigationFromMainTo(mission.navTo, "DayMissionUI");
    MainTownSceneRestoreUIStack::getInstance()->storeUI("DayMissionLayer");
}

}  // namespace

void DayMissionList::refresh() {
    serverSession().uploadCacheWebserversOper([](bool) {});
    std::vector<Mission*> listed;
    for (auto& [id, mission] : DayMissionManager::getInstance()->getDayMissionRecordInfo())
        if (isListed(mission)) listed.push_back(&mission);
    refill(std::move(listed));
}

Mission* DayMissionList::findMission(const MissionKey& key) const {
    return DayMissionManager::getInstance()->getDayMissionRecordByKey(key.id);
}

void DayMissionList::prepareRow(MissionRow& row, Mission& mission) {
    if (auto* daily = dynamic_cast<DayMissionItemNode*>(&row))
        daily->m_navCallback = mission.m_isClaimed ? nullptr : goTo;
    if (mission.m_isClaimed) return;
    row.m_claimedCallback = [this, key = MissionKey::of(mission)](MissionRow*,
                                                                  const std::vector<std::string>& rewards) {
        onClaimedMission(key, rewards);
    };
}

void DayMissionList::onClaimedMission(const MissionKey& key, const std::vector<std::string>& rewards) {
    sink(key);
    reportDayMissionRewards(rewards);
    m_claimedCallback();
}

void reportDayMissionRewards(const std::vector<std::string>& rewards) {
    constexpr BonusSource kDayMissionBonus = 8;
    for (const std::string& reward : rewards)
        analyseRewardBonus(reward, kDayMissionBonus, "Get_DayMissionCoin");
}

}  // namespace Orvanta
