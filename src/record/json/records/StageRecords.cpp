#include "record/StringDefine.h"
#include "record/json/DescribeRecord.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/StageRecordInfo.h"
#include "record/types/TowerFloorReward.h"
#include "record/types/TowerParam.h"

namespace Orvanta {

using namespace StringDefine;

// Missions, stages, the tower and the boss duel.

static void textOrNone(const JsonValue& object, const char* key, std::string& out) {
    out = JsonReader::getString(object, key, "");
    if (out == "null") out.clear();
}

template <>
RecordFields<Mission> describe() {
    return {
        {MI_TYPE, &Mission::m_type},
        {MI_PRETYPE, &Mission::m_preType, onlyRead},
        {MI_STR_TARGET, &Mission::m_strTarget, onlyRead},
        {MI_COUNT_TARGET, &Mission::m_countTarget, onlyRead},
        {MI_IS_SHOW, &Mission::isShow, onlyRead},
        {MI_PERCENT, &Mission::percent},
        {MI_PROCESS_COUNT, &Mission::processCount},
        {MI_IS_COMPLETE, &Mission::m_isComplete},
        {MI_IS_CLAIMED, &Mission::m_isClaimed},
        {MI_WEIGHT, &Mission::weight, onlyRead},
        {MI_TARGETCNTA, &Mission::target_cnt_a, onlyRead},
        {MI_TARGETCNTB, &Mission::target_cnt_b, onlyRead},
        {"AchievementPoint", &Mission::m_getAchPoint, onlyRead},
        {"iconSrc", &Mission::m_iconFile, onlyRead},
        {"id", &Mission::id, onlyRead},
        {"vitality", &Mission::vitality, onlyRead},
        {"navto", &Mission::navTo, onlyRead},
        {"unlockStage", &Mission::unlockStage, textOrNone, onlyRead},
        {"title", &Mission::title, onlyRead},
        {"desc", &Mission::desc, onlyRead},
        {MI_REWARD, &Mission::rewards, splitText, onlyRead},
    };
}

template <>
RecordFields<StageTaskRecord> describe() {
    return {
        {SRT_MISSION_TYPE, &StageTaskRecord::type},           {SRT_IS_COMPLETE, &StageTaskRecord::isComplete},
        {SRT_IS_COMMON, &StageTaskRecord::isCommon},          {SRT_HAS_MISSION, &StageTaskRecord::hasMission},
        {SRT_IS_AUTO_UPDATE, &StageTaskRecord::isAutoUpdate}, {SRT_MISSION, &StageTaskRecord::mission},
    };
}

template <>
RecordFields<StageRecordInfo> describe() {
    return {
        {SRI_UNLOCK_DOOR, &StageRecordInfo::unlockDoor},
        {SRI_ARRIVED_MAPS, &StageRecordInfo::arriveMaps},
        {SRI_ENTER_COUNT, &StageRecordInfo::enterCount},
        {SRI_PASS_LEVEL, &StageRecordInfo::passLevel},
        {SRI_GET_TREASURES, &StageRecordInfo::getTreasureIds},
        {SRI_EVENTID, &StageRecordInfo::specialEventId},
        {SRI_STAGE_NAME, &StageRecordInfo::stageName},
        {"extra_reward", &StageRecordInfo::extra_reward, onlyRead},
    };
}

template <>
RecordFields<TowerRoleParam> describe() {
    return {
        {TRP_ROLE_IDX, &TowerRoleParam::roleIdx},
        {TRP_IS_CAN_CHOOSE_ROLE, &TowerRoleParam::isCanChooseRole},
        {TRP_HP_PERCENT, &TowerRoleParam::curHpPercent},
    };
}

template <>
RecordFields<TowerParam> describe() {
    return {
        {TP_FLOOR_IDX, &TowerParam::curFloorIdx},
        {TP_ROLE_IDX, &TowerParam::curRoleIdx},
        {TP_ROLE_PARAM, &TowerParam::rolePram},
    };
}

template <>
RecordFields<TowerFloorReward> describe() {
    return {
        {"c", &TowerFloorReward::copper, 0},
        {"r", &TowerFloorReward::rewards},
    };
}

// Requests and replies name some members differently.

template <>
RecordFields<PveDuelCharData> describe() {
    return {
        {"charInstanceId", &PveDuelCharData::charInstanceId, onlyRead},
        {"id", &PveDuelCharData::charInstanceId, onlyWritten},
        {"leftHp", &PveDuelCharData::leftHp},
        {"leftSp", &PveDuelCharData::leftSp},
    };
}

template <>
RecordFields<PveDuelBossData> describe() {
    return {
        {"infoId", &PveDuelBossData::infoId},
        {"bossTitle", &PveDuelBossData::bossTitle},
        {"bossIntro", &PveDuelBossData::bossIntro},
        {"bossIcon", &PveDuelBossData::bossIcon},
        {"defeatIcon", &PveDuelBossData::defeatIcon},
        {"atk", &PveDuelBossData::atk},
        {"def", &PveDuelBossData::def},
        {"hp", &PveDuelBossData::hp},
        {"skill", &PveDuelBossData::skill},
        {"addAtk", &PveDuelBossData::addAtk},
        {"addDef", &PveDuelBossData::addDef},
        {"addHp", &PveDuelBossData::addHp},
        {"addSkill", &PveDuelBossData::addSkill},
        {"bossLeftHp", &PveDuelBossData::bossLeftHp},
        {"BossLevel", &PveDuelBossData::BossLevel, onlyRead},
    };
}

template <>
RecordFields<PveDuelStageData> describe() {
    return {
        {"duelLevel", &PveDuelStageData::duelLevel, onlyRead},
        {"id", &PveDuelStageData::duelLevel, onlyWritten},
        {"stageId", &PveDuelStageData::stageId},
        {"getCopperCoin", &PveDuelStageData::getCopperCoin},
        {"getDuelCoin", &PveDuelStageData::getDuelCoin},
        {"rewardIds", &PveDuelStageData::rewardIds, splitText},
        {"bossDataList", &PveDuelStageData::bossDataList, onlyRead},
        {"bossDatas", &PveDuelStageData::bossDataList, onlyWritten},
    };
}

}  // namespace Orvanta
