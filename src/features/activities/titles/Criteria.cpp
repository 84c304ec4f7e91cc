#include "features/activities/titles/Criteria.h"

#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/types/PetData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/ShenqiData.h"

namespace Orvanta {
namespace {

const GameRecord& record() {
    return *GameRecord::getInstance();
}

bool hasPassed(const std::string& recordId) {
    const StageRecordInfo* stage = StageRecordManager::getInstance()->getStageRecodeInfoByStageIdWithDif(
        recordId, SectionDifficulty::Normal);
    return stage && stage->passLevel > 0;
}

bool hasPet(const std::string& infoId) {
    const PetData* pet = record().getPetDataByInfoId(infoId);
    return pet && pet->isUnlocked;
}

bool hasArtifact(const std::string& infoId) {
    const ShenqiData* artifact = record().getShenqiDataByInfoId(infoId);
    return artifact && artifact->isUnlocked;
}

// As the tower counts: from 1 on.
int getPassedFloor() {
    const int index = record().getMaxPassedFloorIdx();
    return index > 0 ? clampedSum(index, 1) : 0;
}

std::string describeLevel(const CriteriaCfg& title, const std::string&) {
    return localized("id_lv_%d_%d", GameRecord::getUserLevel(), title.cnt_target);
}

std::string describeStage(const CriteriaCfg& title, const std::string& usual) {
    const std::string& stage = title.str_target;
    const std::size_t number = stage.find_first_of("0123456789");
    if (number == std::string::npos || stage.find("_Hard") != std::string::npos) return usual;
    return localized("Stage%d", StageRecordManager::getInstance()->getMaxUnlockStageIdx()) + "/" +
           localized("Stage%d", std::atoi(&stage[number]));
}

std::string describePet(const CriteriaCfg& title, const std::string& usual) {
    return localized("id_jhss") + localized(title.str_target) + "(" + usual + ")";
}

std::string describeArtifact(const CriteriaCfg& title, const std::string& usual) {
    return localized("id_jhsq") + localized(title.str_target) + "(" + usual + ")";
}

const std::map<CriteriaType, Criteria> kCriterias{
    {CriteriaType::HaveCharRoleCount,
     {.count = [] { return static_cast<int>(record().m_characterDataMap.size()); }}},
    {CriteriaType::HaveRoleCount,
     {.count = [] { return static_cast<int>(record().m_policyEntDataMap.size()); }}},
    {CriteriaType::TeamLevel, {.count = GameRecord::getUserLevel, .describe = describeLevel}},
    {CriteriaType::PassStage, {.test = hasPassed, .describe = describeStage}},
    {CriteriaType::TiantiFloor, {.count = getPassedFloor}},
    {CriteriaType::VipLevel, {.count = [] { return record().getVipLev(); }}},
    {CriteriaType::LunjianOverCount, {.count = [] { return record().statistics_duelPassedTimes; }}},
    {CriteriaType::KillBossCount, {.count = [] { return record().statistics_worldBossKillTimes; }}},
    {CriteriaType::UnlockPet, {.test = hasPet, .describe = describePet}},
    {CriteriaType::UnlockShenqi, {.test = hasArtifact, .describe = describeArtifact}},
};

}  // namespace

const Criteria& Criteria::forType(CriteriaType type) {
    const Criteria* criteria = findRecord(kCriterias, type);
    return criteria ? *criteria : GetDummy();
}

const Criteria& Criteria::GetDummy() {
    static constexpr Criteria kDummy;
    return kDummy;
}

bool Criteria::IsAcheived(const CriteriaCfg& title) const {
    return IsCountType() ? GetProgressCount() >= title.cnt_target : test && test(title.str_target);
}

std::string Criteria::GetProgressDesc(const CriteriaCfg& title) const {
    std::string usual = IsAcheived(title) ? "1/1" : "0/1";
    if (IsCountType()) usual = std::to_string(GetProgressCount()) + "/" + std::to_string(title.cnt_target);
    return describe ? describe(title, usual) : usual;
}

}  // namespace Orvanta
