#include "server/pending/applyWaitingChanges.h"

#include "core/base/FindRecord.h"
#include "features/companions/pets/GemEdit.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/ServerRecordSteps.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {
namespace {

void wear(const ReplyObject& change) {
    GameRecord& record = *GameRecord::getInstance();
    const int wearer = change.get("id", -1);
    CharacterData* character = findRecord(record.m_characterDataMap, wearer);
    if (!character) return;
    const auto setWearer = [&](int id) {
        for (const auto& [slot, piece] : character->m_saveEquipInstanceIdMap)
            if (EquipData* worn = record.getEquipDataByInstanceId(piece)) worn->m_equipCharInstanceId = id;
    };
    setWearer(-1);
    character->m_saveEquipInstanceIdMap = change.get<std::map<CharacterEquipType, int>>("equipMap");
    setWearer(wearer);
}

void fitGems(const ReplyObject& change) {
    GemEdit pet(change.get("petInfoId", ""));
    for (const auto& [slot, gem] : change.get<std::map<int, std::string>>("gemSetmap")) pet.put(slot, gem);
}

// Statistics lie in the record one by one.
std::string getCounters() {
    RequestBody counters;
    for (const auto& [name, value] :
         CacheWebserversData::getInstance()->getProgress().m_tmpCacheStatisticsMap)
        counters.add(name.c_str(), value);
    return counters.text();
}

}  // namespace

void applyWaitingChanges() {
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    for (const OperInfo& operation : waiting.m_operList) {
        if (operation.type == OPTYPE_EQUIP_CHANGE) wear(Reply(operation.param));
        if (operation.type == OPTYPE_PET_GEM_SET) fitGems(Reply(operation.param));
        if (operation.type == OPTYPE_GUIDE_MAP || operation.type == OPTYPE_UNLOCK_MAP)
            coverMembers(operation.param);
    }
    coverMembers(JsonCreator::getAchMapJson(waiting.getProgress().m_tmpCacheAchMap));
    coverMembers(getCounters());
}

}  // namespace Orvanta
