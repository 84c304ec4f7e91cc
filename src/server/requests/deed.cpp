#include "server/requests/deed.h"

#include <map>
#include <sstream>

#include "core/player/AdvancePayment.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "features/characters/growth/TalentManager.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/types/FirstChargeData.h"
#include "record/types/PetData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/SevenDaySignData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/TowerParam.h"

namespace Orvanta {
namespace {

template <class... Values>
void tell(std::ostream& text, const Values&... values) {
    ((text << values << ' '), ...);
}

// A count of 0 may stay behind in the game.
void tellCounts(std::ostream& text, const char* name, const std::map<std::string, int>& counts) {
    tell(text, "\n", name);
    for (const auto& [id, count] : counts)
        if (count != 0) tell(text, id, count);
}

void tellThings(std::ostream& text, const GameRecord& record) {
    tell(text, "gold", record.m_saveGold + AdvancePayment::gold);
    tell(text, "copper", record.m_saveCopper + AdvancePayment::copper, "vip", record.m_VipLev);
    tell(text, "coins", record.m_PvpCoin, record.m_PveDuelCoin, record.m_GrowthMoney, record.m_OwnPetExp);
    tellCounts(text, "items", record.firstAttr_ownItemMap);
    tellCounts(text, "materials", record.firstAttr_ownMaterialMap);
    tellCounts(text, "fragments", record.firstAttr_ownFragmentMap);
    tellCounts(text, "boxes", record.m_ownTreasureBoxMap);
    tellCounts(text, "gems", record.m_petGemMap);
    tell(text, "\nequips");
    for (const auto& [id, equip] : record.m_equipDataMap)
        tell(text, id, equip.m_level, equip.m_strengtheningLv, equip.m_refiningExp, ';');
}

void tellCharacters(std::ostream& text, const GameRecord& record) {
    tell(text, "\ncharacters");
    for (const auto& [id, character] : record.m_characterDataMap) {
        tell(text, id, character.m_saveLevel, character.m_saveStarLevel, character.m_advanceLv);
        for (const auto& [skill, level] : character.m_saveSkillMap) tell(text, skill, level);
    }
    for (const PetData& pet : record.m_petDataVec) tell(text, "pet", pet.infoId, pet.curLevel, pet.curExp);
    for (const ShenqiData& artifact : record.m_shenqiDataVec) {
        tell(text, "artifact", artifact.infoId, artifact.curLevel, artifact.curExp);
        for (const PropSlotData& slot : artifact.slotDataVec)
            tell(text, slot.atk, slot.def, slot.hp, slot.skill);
    }
    for (const Dhamma& dhamma : DhammaManager::getInstance()->m_kinds) {
        tell(text, "dhamma", dhamma.curLevel, dhamma.curForge);
        for (const int slot : dhamma.curSlotEquipped) tell(text, slot);
    }
    tell(text, "talent", TalentManager::getInstance()->getCurNodeIndex());
}

void tellClaims(std::ostream& text, const GameRecord& record) {
    tell(text, "\nclaimed");
    for (const auto& [type, achievement] : MissionManager::getInstance()->m_allAchievementMap)
        if (achievement.m_isClaimed) tell(text, type);
    DayMissionManager& today = *DayMissionManager::getInstance();
    for (const auto& [id, mission] : today.getDayMissionRecordInfo())
        if (mission.m_isClaimed) tell(text, id);
    for (const bool isTaken : today.m_hasGetChestRecord) tell(text, isTaken);
    const auto& activities = ActivityRecord::getInstance()->m_activityContainer;
    for (const auto& [id, activity] : std::map(activities.begin(), activities.end()))
        for (const ActivityExtraInfo& step : activity.extras) tell(text, id, step.isClaimed());
    for (const auto& [chapter, chests] : StageRecordManager::getInstance()->m_rewardGetStatusMap)
        for (const int isTaken : chests)
            if (isTaken) tell(text, "chest", chapter);
    for (const auto* taken :
         {&record.m_weekSignInStatusMap, &record.m_getSendVipStatusMap, &record.m_vipTequanStatusMap})
        for (const auto& [id, isTaken] : *taken) tell(text, "gift", id, isTaken);
    for (const SevenDaySignData& day : record.m_sevenDaySignDataVec) tell(text, day.haveGet);
    for (const auto& [id, charge] : record.m_firstChargeDataMap) tell(text, id, charge.status);
    tell(text, record.m_SaveSignInDays, record.m_OnlineRewardIds);
}

void tellProgress(std::ostream& text, const GameRecord& record) {
    tell(text, "\nstages");
    const auto& stages = StageRecordManager::getInstance()->m_stageRecordInfos;
    for (const auto& [name, stage] : std::map(stages.begin(), stages.end()))
        tell(text, name, std::max(stage.enterCount, 0), std::max(stage.passLevel, 0));
    tell(text, "duel", record.m_CurDuelLevel);
    for (const auto& [id, duelist] : record.m_pveDuelCharDataMap)
        if (duelist.leftHp >= 0) tell(text, id, duelist.leftHp);
    for (const TowerParam& run : record.m_curTowerParams)
        tell(text, "tower", run.curFloorIdx, run.curRoleIdx);
    for (const auto& [id, room] : record.m_studyRoomDataMap)
        tell(text, "study", id, room.curLevel, room.curStudyCharId);
}

std::string describeMaterials() {
    std::ostringstream text;
    tellCounts(text, "materials", GameRecord::getInstance()->firstAttr_ownMaterialMap);
    return text.str();
}

}  // namespace

const Silence entry([] { return GameRecord::getInstance()->m_saveEnergy; }, std::less<>());
const Silence forging(describeMaterials, std::equal_to<>());

std::string describePlayer() {
    const GameRecord& record = *GameRecord::getInstance();
    std::ostringstream text;
    tellThings(text, record);
    tellCharacters(text, record);
    tellClaims(text, record);
    tellProgress(text, record);
    return text.str();
}

}  // namespace Orvanta
