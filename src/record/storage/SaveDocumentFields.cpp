/*
 * Pairs the member names used in the save with the fields that hold them, one list for a type, so
 * that JsonArchive can read or write a whole tree of state. loadSection starts at a manager;
 * marshal walks its list, and a field that is a map, a list or a record leads through from_json to
 * further values. A list is built at the first use of its type and then kept, so it must not
 * depend on passing state. The quoted name is the format: if it changes, older saves no longer
 * match and the field silently keeps its former value.
 */
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/json/save/JsonArchive.h"
#include "record/types/AidEntData.h"
#include "record/types/ForgeEntData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/TowerParam.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta::json {

// How the save holds the player's state, section by section.

template <>
std::vector<ArchiveField<GameRecord>> archiveFields() {
    // The names are string literals because writing passes them through StringRef, which keeps the
    // pointer and does not copy the text. The counters belong with the maps further down:
    // m_saveEquipDataInstanceSn is the id that the next piece gets, so without its line a new
    // piece could take the id of one just read into m_equipDataMap. Where the quoted name and the
    // field differ, as in m_pvpWinCount and m_SavePvpWinCount, the quoted one is what the save
    // holds.
    return {
        {"m_isPolicyUnlock", &GameRecord::m_IsPolicyUnlock},
        {"m_isGatyaUnlock", &GameRecord::m_IsGatyaUnlock},
        {"m_isForgeUnlock", &GameRecord::m_IsForgeUnlock},
        {"m_curSkillUnlockIdx", &GameRecord::m_CurSkillUnlockIdx},
        {"m_firstLoginTime", &GameRecord::m_FirstLoginTime},
        {"m_rateGapCount", &GameRecord::m_RateGapCount},
        {"m_saveGold", &GameRecord::m_saveGold},
        {"m_saveCopper", &GameRecord::m_saveCopper},
        {"m_saveEnergy", &GameRecord::m_saveEnergy},
        {"m_firstRoleId", &GameRecord::m_FirstRoleId},
        {"m_curAidId", &GameRecord::m_curAidId},
        {"m_saveCharacterDataInstanceSn", &GameRecord::m_SaveCharacterDataInstanceSn},
        {"m_saveAidEntDataInstanceSn", &GameRecord::m_SaveAidEntDataInstanceSn},
        {"m_saveEquipDataInstanceSn", &GameRecord::m_SaveEquipDataInstanceSn},
        {"m_savePolicyDataInstanceSn", &GameRecord::m_SavePolicyDataInstanceSn},
        {"m_savePolicyEntDataInstanceSn", &GameRecord::m_SavePolicyEntDataInstanceSn},
        {"m_saveForgeEntDataInstanceSn", &GameRecord::m_SaveForgeEntDataInstanceSn},
        {"m_lastUpdateEnergyTime", &GameRecord::m_lastUpdateEnergyTime},
        {"statistics_maxCharPower", &GameRecord::statistics_maxCharPower},
        {"statistics_maxCharLevel", &GameRecord::statistics_maxCharLevel},
        {"statistics_perfectPassStageTime", &GameRecord::statistics_perfectPassStageTime},
        {"statistics_forgeSuccessTimes", &GameRecord::statistics_forgeSuccessTimes},
        {"statistics_reinforceTimes", &GameRecord::statistics_reinforceTimes},
        {"statistics_totalCostCopper", &GameRecord::statistics_totalCostCopper},
        {"statistics_totalCostGold", &GameRecord::statistics_totalCostGold},
        {"statistics_killEnemyNum", &GameRecord::statistics_killEnemyNum},
        {"statistics_findTreasureTimes", &GameRecord::statistics_findTreasureTimes},
        {"statistics_deadTimes", &GameRecord::statistics_deadTimes},
        {"statistics_rebornTimes", &GameRecord::statistics_rebornTimes},
        {"statistics_normalGatyaTimes", &GameRecord::statistics_normalGatyaTimes},
        {"statistics_rareGatyaTimes", &GameRecord::statistics_rareGatyaTimes},
        {"statistics_latestGatyaQuality", &GameRecord::statistics_latestGatyaQuality},
        {"statistics_latestGatyaLuck", &GameRecord::statistics_latestGatyaLuck},
        {"statistics_chargeTimes", &GameRecord::statistics_chargeTimes},
        {"statistics_policyColorMaxTimes", &GameRecord::statistics_policyColorMaxTimes},
        {"m_characterDataMap", &GameRecord::m_characterDataMap},
        {"m_aidEntDataMap", &GameRecord::m_aidEntDataMap},
        {"m_policyEntDataMap", &GameRecord::m_policyEntDataMap},
        {"m_policyDataMap", &GameRecord::m_policyDataMap},
        {"m_forgeEntDataMap", &GameRecord::m_forgeEntDataMap},
        {"m_equipDataMap", &GameRecord::m_equipDataMap},
        {"firstAttr_ownItemMap", &GameRecord::firstAttr_ownItemMap},
        {"firstAttr_ownMaterialMap", &GameRecord::firstAttr_ownMaterialMap},
        {"firstAttr_ownFragmentMap", &GameRecord::firstAttr_ownFragmentMap},
        {"m_guideStatusMap", &GameRecord::m_guideStatusMap},
        {"m_saveCurActiveSetIds", &GameRecord::m_saveCurActiveSetIds},
        {"m_saveSignInDays", &GameRecord::m_SaveSignInDays},
        {"m_signInRewardsId", &GameRecord::m_SignInRewardsId},
        {"m_lastSignUpTime", &GameRecord::m_lastSignUpTime},
        {"m_weekSignInStatusMap", &GameRecord::m_weekSignInStatusMap},
        {"m_shopPromotionStatusMap", &GameRecord::m_shopPromotionStatusMap},
        {"m_isGetGift2", &GameRecord::m_IsGetGift2},
        {"m_isGetGift3", &GameRecord::m_IsGetGift3},
        {"m_isGetGift4", &GameRecord::m_IsGetGift4},
        {"m_curTowerIdx", &GameRecord::m_CurTowerIdx},
        {"m_curTowerParams", &GameRecord::m_curTowerParams},
        {"m_pvpWinCount", &GameRecord::m_SavePvpWinCount},
        {"m_pvpLoseCount", &GameRecord::m_SavePvpLoseCount},
    };
}

// The compiler deduces CharacterData from the return type, which is how a specialisation without a
// type argument finds its place. In m_characterDataMap a member named "12" gets the key 12 through
// toInt, while m_saveInstanceId is read from inside the entry. Nothing here compares the two, so
// they have to agree in the save.
template <>
std::vector<ArchiveField<CharacterData>> archiveFields() {
    return {
        {"m_infoId", &CharacterData::m_infoId},
        {"m_saveInstanceId", &CharacterData::m_saveInstanceId},
        {"m_saveTitle", &CharacterData::m_saveTitle},
        {"m_saveLevel", &CharacterData::m_saveLevel},
        {"m_advanceLv", &CharacterData::m_advanceLv},
        {"m_saveExp", &CharacterData::m_saveExp},
        {"m_saveStarLevel", &CharacterData::m_saveStarLevel},
        {"m_saveEquipInstanceIdMap", &CharacterData::m_saveEquipInstanceIdMap},
        {"m_saveSkillMap", &CharacterData::m_saveSkillMap},
        {"m_saveColorMap", &CharacterData::m_saveColorMap},
        {"m_saveUsePolicyDataInstanceIds", &CharacterData::m_saveUsePolicyDataInstanceIds},
        {"m_savePolicyContentDataMaps", &CharacterData::m_savePolicyContentDataMaps},
        {"m_savePolicyContentIdx", &CharacterData::m_savePolicyContentIdx},
    };
}

using SkillLevel = std::pair<std::string, int>;

// A std::pair has neither mapped_type nor value_type, so the archive takes it for a record and
// needs a list for it. The pair of "a" and 3 is held as {"first": "a", "second": 3}; an array of
// two in its place would leave both halves as they were.
template <>
std::vector<ArchiveField<SkillLevel>> archiveFields() {
    return {
        {"first", &SkillLevel::first},
        {"second", &SkillLevel::second},
    };
}

// Reading looks up the listed names and does not walk the object, so a member of the save without
// a line here is ignored. A field without a line is neither read nor written.
template <>
std::vector<ArchiveField<AidEntData>> archiveFields() {
    return {
        {"m_infoId", &AidEntData::m_infoId},
        {"m_saveInstanceId", &AidEntData::m_saveInstanceId},
        {"m_saveRelatedInstanceId", &AidEntData::m_saveRelatedInstanceId},
        {"m_saveSkillId", &AidEntData::m_saveSkillId},
        {"m_saveSkillLevel", &AidEntData::m_saveSkillLevel},
        {"m_saveColorMap", &AidEntData::m_saveColorMap},
    };
}

// Links such as m_saveRelatedInstanceId are read as they stand. Nothing here looks up the record
// that one refers to, so the order in which GameRecord lists its maps does not matter to them.
template <>
std::vector<ArchiveField<PolicyEntData>> archiveFields() {
    return {
        {"m_infoId", &PolicyEntData::m_infoId},
        {"m_saveInstanceId", &PolicyEntData::m_saveInstanceId},
        {"m_saveRelatedInstanceId", &PolicyEntData::m_saveRelatedInstanceId},
        {"m_saveLevel", &PolicyEntData::m_saveLevel},
        {"m_saveColorMap", &PolicyEntData::m_saveColorMap},
    };
}

// Unlike PolicyEntData, this has no related id and no colours. The names that the two share are
// still listed separately, so a change to one list does not reach the other.
template <>
std::vector<ArchiveField<PolicyChartData>> archiveFields() {
    return {
        {"m_infoId", &PolicyChartData::m_infoId},
        {"m_saveInstanceId", &PolicyChartData::m_saveInstanceId},
        {"m_saveLevel", &PolicyChartData::m_saveLevel},
    };
}

// A plain number that meets a value of another kind keeps what it had, because ArchiveField passes
// the field itself as the fallback. A map or vector in the same situation is emptied, since it is
// cleared before its kind is checked.
template <>
std::vector<ArchiveField<ForgeEntData>> archiveFields() {
    return {
        {"m_infoId", &ForgeEntData::m_infoId},
        {"m_saveInstanceId", &ForgeEntData::m_saveInstanceId},
        {"m_saveRelatedInstanceId", &ForgeEntData::m_saveRelatedInstanceId},
    };
}

// A value and its type, such as m_hp and m_hpType, are separate members, so one can be absent
// while the other is read. m_equipCharInstanceId ties a piece to a character, and lendCharacter
// picks out its guest's pieces by it; whether that character was loaded is not checked here.
template <>
std::vector<ArchiveField<EquipData>> archiveFields() {
    return {
        {"m_saveInstanceId", &EquipData::m_saveInstanceId},
        {"m_infoId", &EquipData::m_infoId},
        {"m_level", &EquipData::m_level},
        {"m_exp", &EquipData::m_exp},
        {"m_hp", &EquipData::m_hp},
        {"m_hpType", &EquipData::m_hpType},
        {"m_atk", &EquipData::m_atk},
        {"m_atkType", &EquipData::m_atkType},
        {"m_def", &EquipData::m_def},
        {"m_defType", &EquipData::m_defType},
        {"m_skill", &EquipData::m_skill},
        {"m_skillType", &EquipData::m_skillType},
        {"m_requireLevel", &EquipData::m_requireLevel},
        {"m_equipCharInstanceId", &EquipData::m_equipCharInstanceId},
        {"m_bindingCharInstanceId", &EquipData::m_bindingCharInstanceId},
        {"m_effectIds", &EquipData::m_effectIds},
    };
}

// The field rolePram may be renamed, but its quoted name may not: a save with the present spelling
// would find no match, and the field would stay as it was.
template <>
std::vector<ArchiveField<TowerParam>> archiveFields() {
    return {
        {"curFloorIdx", &TowerParam::curFloorIdx},
        {"curRoleIdx", &TowerParam::curRoleIdx},
        {"rolePram", &TowerParam::rolePram},
    };
}

// An element of a vector starts as a fresh object, one of a std::array as whatever is in the slot.
// An absent curHpPercent therefore gives the default in the first case and the old value in the
// second.
template <>
std::vector<ArchiveField<TowerRoleParam>> archiveFields() {
    return {
        {"roleIdx", &TowerRoleParam::roleIdx},
        {"curHpPercent", &TowerRoleParam::curHpPercent},
        {"isCanChooseRole", &TowerRoleParam::isCanChooseRole},
    };
}

// Lookup is case-sensitive: m_curStageName is found in the save, while the field's own spelling,
// m_CurStageName, would not be. In debug mode applySaveDocument calls unlockForTesters after this
// list has been read, so that the saved progress does not replace what it sets.
template <>
std::vector<ArchiveField<StageRecordManager>> archiveFields() {
    return {
        {"m_curSectionIdx", &StageRecordManager::m_curSectionIdx},
        {"m_curStageName", &StageRecordManager::m_CurStageName},
        {"m_maxUnlockSectionIdx", &StageRecordManager::m_MaxUnlockSectionIdx},
        {"m_maxHardUnlockSectionIdx", &StageRecordManager::m_MaxHardUnlockSectionIdx},
        {"m_unlockStageName", &StageRecordManager::m_UnlockStageName},
        {"m_maxUnlockStageIdx", &StageRecordManager::m_MaxUnlockStageIdx},
        {"m_stageRecordInfos", &StageRecordManager::m_stageRecordInfos},
        {"m_curSectionDif", &StageRecordManager::m_CurSectionDif},
        {"m_rewardGetStatusMap", &StageRecordManager::m_rewardGetStatusMap},
    };
}

template <>
std::vector<ArchiveField<StageRecordInfo>> archiveFields() {
    // The third place of enterCount sets the field to -1 before the lookup. An absent member thus
    // gives -1, a saved 3 gives 3, and a text gives -1 again, as the fallback is the field that
    // has just been set. Without it an absent count would keep the former value. Writing skips
    // this step, so a count of 3 is written as 3.
    return {
        {"unlockDoor", &StageRecordInfo::unlockDoor},
        {"arriveMaps", &StageRecordInfo::arriveMaps},
        {"enterCount", &StageRecordInfo::enterCount, -1},
        {"passLevel", &StageRecordInfo::passLevel},
        {"specialEventId", &StageRecordInfo::specialEventId},
        {"getTreasureIds", &StageRecordInfo::getTreasureIds},
        {"stageName", &StageRecordInfo::stageName},
    };
}

// Reading this list does not give the final state: cleanActivities then drops entries from the
// container and has the rest synchronised with the configuration.
template <>
std::vector<ArchiveField<ActivityRecord>> archiveFields() {
    return {
        {"m_activityContainer", &ActivityRecord::m_activityContainer},
    };
}

// An activity without basicInfo keeps the id of its fresh object, and if that is empty,
// cleanActivities removes the whole activity, extras included.
template <>
std::vector<ArchiveField<ActivityInfo>> archiveFields() {
    return {
        {"basicInfo", &ActivityInfo::basic},
        {"extraInfos", &ActivityInfo::extras},
    };
}

// The id decides whether an activity outlives loading. One with curStep 2 and an empty id is
// dropped, and its step is lost with it.
template <>
std::vector<ArchiveField<ActivityBasicInfo>> archiveFields() {
    return {
        {"id", &ActivityBasicInfo::id},
        {"curStep", &ActivityBasicInfo::curStep},
    };
}

// The two are looked up independently: if curProcess alone is there, it is read and status stays
// as the object had it.
template <>
std::vector<ArchiveField<ActivityExtraInfo>> archiveFields() {
    return {
        {"status", &ActivityExtraInfo::status},
        {"curProcess", &ActivityExtraInfo::curProcess},
    };
}

// The points are stored beside the achievements and not added up from them, so both lines have to
// stay for the total to fit the map after loading. The prefix firstAttr_ belongs to the quoted
// names alone here, whereas GameRecord's fields carry it as well.
template <>
std::vector<ArchiveField<MissionManager>> archiveFields() {
    return {
        {"firstAttr_allAchievementMap", &MissionManager::m_allAchievementMap},
        {"firstAttr_totalAchPoint", &MissionManager::m_totalAchPoint},
    };
}

// What a mission asks for and shows is stored along with its progress. Reading therefore puts the
// saved title, description, rewards and targets over those the object had, not just processCount
// and the two flags for completed and claimed.
template <>
std::vector<ArchiveField<Mission>> archiveFields() {
    return {
        {"id", &Mission::id},
        {"m_type", &Mission::m_type},
        {"m_preType", &Mission::m_preType},
        {"m_strTarget", &Mission::m_strTarget},
        {"m_countTarget", &Mission::m_countTarget},
        {"rewards", &Mission::rewards},
        {"desc", &Mission::desc},
        {"title", &Mission::title},
        {"m_getAchPoint", &Mission::m_getAchPoint},
        {"m_iconFile", &Mission::m_iconFile},
        {"m_isComplete", &Mission::m_isComplete},
        {"m_isClaimed", &Mission::m_isClaimed},
        {"processCount", &Mission::processCount},
        {"percent", &Mission::percent},
        {"isShow", &Mission::isShow},
        {"gameCenterId", &Mission::gameCenterId},
        {"isSyncToGameCenter", &Mission::isSyncToGameCenter},
        {"vitality", &Mission::vitality},
        {"navTo", &Mission::navTo},
        {"unlockStage", &Mission::unlockStage},
    };
}

// applySavedNotices reads this section on its own as well, so the list must not rely on other
// sections having been read before it.
template <>
std::vector<ArchiveField<NoticeManager>> archiveFields() {
    return {
        {"m_newEquip", &NoticeManager::m_newEquip},
        {"m_newPolicy", &NoticeManager::m_newPolicy},
        {"m_newBagEquip", &NoticeManager::m_newBagEquip},
    };
}

// Even with a single member this is held as an object, such as {"instanceId": 5}. A bare 5 in its
// place reads nothing and leaves the id as it was.
template <>
std::vector<ArchiveField<NoticeOnceData>> archiveFields() {
    return {
        {"instanceId", &NoticeOnceData::instanceId},
    };
}

}  // namespace Orvanta::json
