#include "core/base/FindRecord.h"
#include "player/rules/droppedEnergy.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "record/StringDefine.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/TowerParam.h"
#include "server/pending/WaitingProgress.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

using namespace StringDefine;

namespace {

constexpr char kHistoryRoleId[] = "historyRoleId";

// The lineup that fights in a stage of this name.
StageType lineupOf(const std::string& stageType) {
    if (stageType == "history") return StageType::RoleHistory;
    if (stageType == "teamRaid") return StageType::TeamRaid;
    return stageType == "pveDuel" ? StageType::PveDuel : StageType::Normal;
}

std::string stageTypeText(StageType type) {
    const bool isHard = type == StageType::Normal &&
                        StageRecordManager::getInstance()->getCurSectionDif() == SectionDifficulty::Hard;
    return isHard ? "hard" : std::string(modeOf(type).reportedAs);
}

// The stage that was fought. One request calls a wanted mission a normal stage.
void addStage(RequestBody& body, const char* wantedText = "wanted") {
    const StageGlobalInfoManager* session = findStageSession();
    if (!session) return;
    const StageType type = session->getStageType();
    const std::string name = session->getStageName();
    if (type == StageType::RoleHistory) {
        body.add(kHistoryRoleId, GameRecord::getInstance()->getCurRoleHistoryInfoId());
    }
    body.add(SRI_STAGE_TYPE, type == StageType::Wanted ? wantedText : stageTypeText(type));
    body.add(SRI_STAGE_NAME,
             type == StageType::Normal ? StageRecordManager::getInstance()->getRecordId(name) : name);
}

// What the battle added to the player's possessions follows in several pieces: the bodies differ in which
// they hold and in their order.

void addMoney(RequestBody& body, const RecordHelper& pending) {
    body.addUnlessZero(RC_GOLD, pending.m_tmpGold).addUnlessZero(RC_COPPER, pending.m_tmpCopper);
    body.addUnlessEmpty("dropCoins", pending.m_tmpCoinMap);
}

void addUnlockedSkill(RequestBody& body, const RecordHelper& pending) {
    if (pending.m_curUnlockSkillIdx >= 0) body.add(RC_CUR_UNLOCK_SKILL_IDX, pending.m_curUnlockSkillIdx);
}

void addCharacters(RequestBody& body, const RecordHelper& pending) {
    body.addUnlessEmpty(RC_CHARACTERENT_MAP, pending.m_tmpCharacterEntMap, RC_CHARACTERENT_SN,
                        pending.m_tmpCharacterEntSn);
    body.addUnlessEmpty(RC_AIDENT_MAP, pending.m_tmpAidEntMap, RC_AIDENT_SN, pending.m_tmpAidEntSn);
    body.addUnlessEmpty(RC_POLICYENT_MAP, pending.m_tmpPolicyEntMap, RC_POLICYENT_SN,
                        pending.m_tmpPolicyEntSn);
}

void addPieces(RequestBody& body, const RecordHelper& pending) {
    body.addUnlessEmpty(RC_EQUIP_MAP, pending.m_tmpEquipMap, RC_EQUIP_SN, pending.m_tmpEquipSn);
    body.addUnlessEmpty(RC_POLICY_MAP, pending.m_tmpPolicyMap, RC_POLICY_SN, pending.m_tmpPolicySn);
}

void addThings(RequestBody& body, const RecordHelper& pending) {
    addPieces(body, pending);
    body.addUnlessEmpty(RC_MATERIAL_MAP, pending.m_tmpMaterialMap);
    body.addUnlessEmpty(RC_ITEM_MAP, pending.m_tmpItemMap);
    body.addUnlessEmpty(RC_FRAGMENT_MAP, pending.m_tmpFragmentMap);
    body.addUnlessEmpty(RC_OWN_PET_GEM_MAP, pending.m_tmpPetGemMap);
}

void addExtraItems(RequestBody& body, const RecordHelper& pending) {
    body.addUnlessEmpty(RC_OWN_EXTRA_ITEM_MAP, pending.m_tmpExtraItemMap);
}

void addPetExp(RequestBody& body, const RecordHelper& pending) {
    body.addUnlessZero(RC_OWN_PET_EXP, pending.m_tmpPetExp);
}

// Not as "energy", which in other reports is what the stage costs.
void addEnergy(RequestBody& body) {
    body.addUnlessZero("dropEnergy", droppedEnergy());
}

void addKills(RequestBody& body) {
    const StageGlobalInfoManager* session = findStageSession();
    if (!session) return;
    body.addUnlessEmpty("killEnemys", session->m_killEnemyTypeCounts);
    if (session->getIsFirstThreeStarPass()) body.add("talent_incPt", 1);
}

// Progress that waits for an upload.
void addProgress(RequestBody& body) {
    const WaitingProgress& progress = *WaitingProgress::getInstance();
    body.addUnlessEmpty(RC_ACH_MAP, progress.m_tmpCacheAchMap);
    body.addUnlessEmpty(STATIS_MAP, progress.getCounters());
    body.addUnlessEmpty(RC_GUIDE_STATUS_MAP, GameRecord::getInstance()->m_guideStatusMap);
    body.addUnlessEmpty(RC_DAYMISSION_MAP, progress.m_dayMissions.list());
}

// What has an id in it. All else is added to whatever the player owns.
void readEntities(const ReplyObject& report, RecordHelper& yield) {
    report.read(RC_CHARACTERENT_MAP, yield.m_tmpCharacterEntMap)
        .read(RC_CHARACTERENT_SN, yield.m_tmpCharacterEntSn)
        .read(RC_AIDENT_MAP, yield.m_tmpAidEntMap)
        .read(RC_AIDENT_SN, yield.m_tmpAidEntSn)
        .read(RC_POLICYENT_MAP, yield.m_tmpPolicyEntMap)
        .read(RC_POLICYENT_SN, yield.m_tmpPolicyEntSn)
        .read(RC_EQUIP_MAP, yield.m_tmpEquipMap)
        .read(RC_EQUIP_SN, yield.m_tmpEquipSn)
        .read(RC_POLICY_MAP, yield.m_tmpPolicyMap)
        .read(RC_POLICY_SN, yield.m_tmpPolicySn);
}

// Another phone may have used the same potion.
void limitSpending(RequestBody& body, const std::map<std::string, int>& owned) {
    auto items = ReplyObject(body.document()).get<std::map<std::string, int>>(RC_ITEM_MAP);
    if (items.empty()) return;
    for (auto& [id, count] : items) {
        const int* rest = findRecord(owned, id);
        count = std::max(count, rest ? -*rest : 0);
    }
    body.document().EraseMember(RC_ITEM_MAP);
    body.add(RC_ITEM_MAP, items);
}

std::string duelResult() {
    const GameRecord& record = *GameRecord::getInstance();
    const PveDuelBossData boss = record.getPveDuelBossDataByLevel(record.getCurDuelLevel());
    RequestBody body;
    body.add("BossInfoId", boss.infoId, "BossLeftHp", boss.bossLeftHp, "BossLevel", boss.BossLevel);
    body.add("pveDuelCharDataMap", record.m_pveDuelCharDataMap);
    body.add("curDuelCharInstanceId", record.getCurDuelCharInstanceId());
    return body.text();
}

}  // namespace

std::string JsonCreator::getEnterStageJson(const std::string& stageName, const std::string& stageType,
                                           bool isTeamFight) {
    const GameRecord& record = *GameRecord::getInstance();
    const StageType lineup = lineupOf(stageType);
    RequestBody body;
    body.add(SRI_STAGE_NAME, stageName, SRI_STAGE_TYPE, stageType, "isTeamFight", isTeamFight);
    body.add("aidId", record.m_curAidId);
    if (lineup == StageType::RoleHistory) body.add(kHistoryRoleId, record.getCurRoleHistoryInfoId());
    body.add("roleIdType", std::to_string(static_cast<int>(lineup)), "roleId", record.getCurRoleIds(lineup));
    const StageGlobalInfoManager* session = findStageSession();
    body.add("itemId", session ? session->getPrechooseItemId() : "");
    return body.text();
}

std::string JsonCreator::getEnterStageTimesInfoJson(const std::string& stageTypeId,
                                                    const std::string& stageName) {
    return requestBody("stageTypeId", stageTypeId, SRI_STAGE_NAME, stageName);
}

std::string JsonCreator::getJsonOfReborn(int charInstanceId, const std::string& stageId, int count) {
    return requestBody("characterId", std::to_string(charInstanceId), "stageId", stageId, "num", count);
}

std::string JsonCreator::getStageRebornJson(int gold) {
    return requestBody(RC_GOLD, gold);
}

std::string JsonCreator::getStagePreWinReportJson() {
    RequestBody body;
    addCharacters(body, *RecordHelper::getInstance());
    addStage(body);
    return body.text();
}

std::string JsonCreator::getStageWinReportJson(int stars) {
    RecordHelper& pending = *RecordHelper::getInstance();
    RequestBody body;
    addMoney(body, pending);
    pending.m_tmpGold = 0;
    pending.m_tmpCopper = 0;
    addUnlockedSkill(body, pending);
    addCharacters(body, pending);
    addThings(body, pending);
    addExtraItems(body, pending);
    body.addUnlessEmpty(RC_OWN_TREASURE_BOX_MAP, pending.m_tmpTreasureItemMap);
    addPetExp(body, pending);
    addEnergy(body);
    addStage(body);
    body.add("stars", stars);
    addKills(body);
    addProgress(body);
    return body.text();
}

std::string JsonCreator::getLateReportJson(const std::string& report, bool isThreeStarPassKnown) {
    RequestBody body;
    if (!parseJson(report, body.document()) || !body.document().IsObject()) return report;
    RecordHelper yield;
    readEntities(ReplyObject(body.document()), yield);
    yield.followRecord();
    for (const char* name : {RC_CHARACTERENT_MAP, RC_CHARACTERENT_SN, RC_AIDENT_MAP, RC_AIDENT_SN,
                             RC_POLICYENT_MAP, RC_POLICYENT_SN, RC_EQUIP_MAP, RC_EQUIP_SN, RC_POLICY_MAP,
                             RC_POLICY_SN, RC_ACH_MAP, STATIS_MAP, RC_GUIDE_STATUS_MAP, RC_DAYMISSION_MAP})
        body.document().EraseMember(name);
    if (isThreeStarPassKnown) body.document().EraseMember("talent_incPt");
    const GameRecord& record = *GameRecord::getInstance();
    if (ReplyObject(body.document()).get(RC_CUR_UNLOCK_SKILL_IDX, -1) <= record.m_CurSkillUnlockIdx)
        body.document().EraseMember(RC_CUR_UNLOCK_SKILL_IDX);
    limitSpending(body, record.firstAttr_ownItemMap);
    addCharacters(body, yield);
    addPieces(body, yield);
    return body.text();
}

std::string JsonCreator::setProgress(const std::string& report, const std::map<std::string, int>& counters,
                                     const std::map<std::string, bool>& guides) {
    RequestBody body;
    if (!parseJson(report, body.document()) || !body.document().IsObject()) return report;
    for (const char* name : {STATIS_MAP, RC_GUIDE_STATUS_MAP}) body.document().EraseMember(name);
    return body.addUnlessEmpty(STATIS_MAP, counters).addUnlessEmpty(RC_GUIDE_STATUS_MAP, guides).text();
}

std::string JsonCreator::getStageLoseReportJson() {
    return RequestBody().addUnlessEmpty(STATIS_MAP, WaitingProgress::getInstance()->getCounters()).text();
}

std::string JsonCreator::getStageSuccessJson(int energy) {
    const RecordHelper& pending = *RecordHelper::getInstance();
    const StageRecordManager& stages = *StageRecordManager::getInstance();
    RequestBody body;
    body.add(RC_ENERGY, energy);
    addMoney(body, pending);
    addUnlockedSkill(body, pending);
    addCharacters(body, pending);
    addThings(body, pending);
    addPetExp(body, pending);
    addExtraItems(body, pending);
    body.add(SRM_RECORDINFO, pending.m_tmpStageRecordInfos);
    if (stages.getMaxUnlockSectionIdx() >= 0) body.add(SRM_MAX_SECTION_IDX, stages.getMaxUnlockSectionIdx());
    if (stages.getMaxHardUnlockSectionIdx() >= 0) {
        body.add(SRM_MAX_HARD_SECTION_IDX, stages.getMaxHardUnlockSectionIdx());
    }
    addStage(body, "normal");
    addKills(body);
    addProgress(body);
    return body.text();
}

std::string JsonCreator::getClaimSectionStarRewardJson(int sectionIdx, int boxIdx) {
    return requestBody("idx", sectionIdx, "box_idx", boxIdx);
}

std::string JsonCreator::getSweepStageJson(const std::string& stageName, int sweepTimes, int energy,
                                           const std::map<std::string, int>& rewards, int copper) {
    RequestBody body;
    body.add(RC_ENERGY, energy, SRI_STAGE_NAME, stageName, "sweepTimes", sweepTimes);
    body.add("rewardIds", rewards, RC_COPPER, copper);
    body.add(kHistoryRoleId, GameRecord::getInstance()->getCurRoleHistoryInfoId());
    return body.text();
}

std::string JsonCreator::getWantedResultJson(const std::string& wantedId) {
    const RecordHelper& pending = *RecordHelper::getInstance();
    RequestBody body;
    body.add("wantedId", wantedId);
    addMoney(body, pending);
    addCharacters(body, pending);
    addThings(body, pending);
    addExtraItems(body, pending);
    addPetExp(body, pending);
    addEnergy(body);
    addProgress(body);
    return body.text();
}

std::string JsonCreator::getPveDuelWinJson() {
    return duelResult();
}

std::string JsonCreator::getPveDuelLoseJson() {
    return duelResult();
}

std::string JsonCreator::getEnterTowerFightJson() {
    return requestBody(RC_TOWER_PARAM, GameRecord::getInstance()->m_curTowerParams);
}

std::string JsonCreator::getTowerFightSuccessJson(float hpPercent) {
    return requestBody("hpPer", hpPercent);
}

std::string JsonCreator::getReportFortStageResultJson(int fortIndex, int damage) {
    return requestBody("fortIndex", fortIndex, "damage", damage);
}

}  // namespace Orvanta
