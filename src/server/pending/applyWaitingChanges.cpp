#include "server/pending/applyWaitingChanges.h"

#include "core/base/FindRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/ServerRecordSteps.h"
#include "record/types/PetData.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingBattles.h"

namespace Orvanta {
namespace {

GameRecord& player() {
    return *GameRecord::getInstance();
}

// Not sold, and not given to somebody else.
bool isFreeFor(int wearer, int piece) {
    EquipData* equip = player().getEquipDataByInstanceId(piece);
    return equip && (equip->getEquipCharInstanceId() < 0 || equip->m_equipCharInstanceId == wearer);
}

bool wear(const ReplyObject& change) {
    const int wearer = change.get("id", -1);
    CharacterData* character = findRecord(player().m_characterDataMap, wearer);
    if (!character) return false;
    const auto pieces = change.get<std::map<CharacterEquipType, int>>("equipMap");
    for (const auto& [slot, piece] : pieces)
        if (piece >= 0 && !isFreeFor(wearer, piece)) return false;
    for (const auto& [slot, piece] : pieces) {
        const int* former = findRecord(character->m_saveEquipInstanceIdMap, slot);
        if (EquipData* worn = former ? player().getEquipDataByInstanceId(*former) : nullptr)
            worn->m_equipCharInstanceId = -1;
        character->changeSaveEquipData(slot, piece);
    }
    return true;
}

// After a login the tables of gems aren't there yet.
bool fitGems(const ReplyObject& change) {
    std::vector<PetData>& pets = player().m_petDataVec;
    const auto pet = std::ranges::find(pets, change.get("petInfoId", ""), &PetData::infoId);
    if (pet == pets.end()) return false;
    auto slots = pet->gemMap;
    auto bag = player().m_petGemMap;
    for (const auto& [slot, gem] : slots)
        if (!gem.empty()) ++bag[gem];
    for (const auto& [slot, gem] : change.get<std::map<int, std::string>>("gemSetmap"))
        if (std::string* own = findRecord(slots, slot)) *own = gem;
    for (const auto& [slot, gem] : slots)
        if (!gem.empty() && --bag[gem] < 0) return false;
    pet->gemMap = slots;
    player().m_petGemMap = bag;
    return true;
}

bool playOn(int seconds) {
    if (seconds <= player().getTotalPlayTimeOneDay()) return false;
    player().setTotalPlayTimeOneDay(seconds);
    return true;
}

// Whether it waits on.
bool apply(const OperInfo& change) {
    if (change.type == OPTYPE_EQUIP_CHANGE) return wear(Reply(change.param));
    if (change.type == OPTYPE_PET_GEM_SET) return fitGems(Reply(change.param));
    if (change.type == OPTYPE_ANTI_ADDICTION) return playOn(std::atoi(change.param.c_str()));
    if (change.type == OPTYPE_GUIDE_MAP || change.type == OPTYPE_UNLOCK_MAP) coverMembers(change.param);
    return true;
}

// Both phones have counted for the same achievement.
void addUpFeats(const std::map<std::string, int>& counters, std::map<int, Mission>& waiting) {
    for (const auto& [counter, achievement] : kFeats) {
        const int* total = findRecord(counters, std::string(counter));
        for (int type = achievement; total && type < achievement + 3; ++type) {
            Mission* known = MissionManager::getInstance()->getUnclaimedMissionByType(type);
            if (!known || known->isComplete() || known->processCount >= *total) continue;
            known->isComplete(*total);
            waiting[type] = *known;
        }
    }
}

void applyAchievements(std::map<int, Mission>& waiting) {
    for (auto& [type, achievement] : waiting)
        if (const Mission* known = findRecord(MissionManager::getInstance()->m_allAchievementMap, type))
            WaitingProgress::advance(achievement, *known);
    coverMembers(JsonCreator::getAchMapJson(waiting));
}

// Statistics lie in the record one by one.
void applyCounters(const std::map<std::string, int>& waiting) {
    RequestBody counters;
    for (const auto& [name, total] : waiting) counters.add(name.c_str(), total);
    coverMembers(counters.text());
}

// For the win of a battle that waits.
void openStages(const ReplyObject& opened) {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    for (const auto& [id, stage] : opened.get<std::map<std::string, StageRecordInfo>>("recordInfos"))
        stages.m_stageRecordInfos.try_emplace(id, stage).first->second.copyWithoutTask(stage);
    const auto advance = [&](const char* name, int& reached) {
        reached = std::max(reached, opened.get(name, reached));
    };
    advance("maxStageIdx", stages.m_MaxUnlockStageIdx);
    advance("maxSectionIdx", stages.m_MaxUnlockSectionIdx);
    advance("maxHardSectionIdx", stages.m_MaxHardUnlockSectionIdx);
}

}  // namespace

void applyWaitingChanges(const std::string& text) {
    const Reply record(text);
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    WaitingProgress& progress = waiting.changeProgress();
    progress.m_counters.takeRecord(record, progress.m_tmpCacheStatisticsMap);
    WaitingBattles::takeRecord(record);
    waiting.forgetEarlierDays();
    std::erase_if(waiting.m_operList, [](const OperInfo& change) { return !apply(change); });
    addUpFeats(progress.m_tmpCacheStatisticsMap, progress.m_tmpCacheAchMap);
    applyAchievements(progress.m_tmpCacheAchMap);
    applyCounters(progress.m_tmpCacheStatisticsMap);
    for (const BattleReport& battle : waiting.m_battles) openStages(Reply(battle.opened));
}

}  // namespace Orvanta
