#include "features/characters/window/panel/WornPieces.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {

EquipData* findWornPiece(const CharacterData& character, int slot) {
    const int* id = findRecord(character.m_saveEquipInstanceIdMap, static_cast<CharacterEquipType>(slot));
    return id ? GameRecord::getInstance()->getEquipDataByInstanceId(*id) : nullptr;
}

EquipBaseDataInfo* findKindOf(const EquipData* piece) {
    return piece ? ConfigDataManager::getInstance()->getEquipDataInfoById(piece->m_infoId) : nullptr;
}

bool belongsToSet(const EquipBaseDataInfo* kind) {
    return kind && !kind->equipSetId.empty() && kind->equipSetId != "null";
}

bool hasSetPartner(const CharacterData& character, int slot, SetPartner partner) {
    const EquipBaseDataInfo* kind = findKindOf(findWornPiece(character, slot));
    if (!belongsToSet(kind)) return false;
    for (int otherSlot = 0; otherSlot < kEquipSlotCount; ++otherSlot) {
        const EquipBaseDataInfo* other = findKindOf(findWornPiece(character, otherSlot));
        if (otherSlot == slot || !other || other->equipSetId != kind->equipSetId) continue;
        if (partner == SetPartner::anyPiece || other != kind) return true;
    }
    return false;
}

bool putOn(CharacterData& character, int slot, int equipInstanceId, const char* event) {
    constexpr const char* kSlotNames[kEquipSlotCount] = {"hat", "armor", "weapon", "acc"};
    if (EquipData* former = findWornPiece(character, slot)) {
        if (former->m_saveInstanceId == equipInstanceId) return false;
        former->m_equipCharInstanceId = -1;
    }
    character.changeSaveEquipData(static_cast<CharacterEquipType>(slot), equipInstanceId);
    logEventWithCommonParams(event, {{"equipType", kSlotNames[slot]}});
    CacheWebserversData::getInstance()->insertOper(
        OPTYPE_EQUIP_CHANGE,
        JsonCreator::getChangeEquipJson(character.m_saveInstanceId, character.m_saveEquipInstanceIdMap),
        true);
    return true;
}

}  // namespace Orvanta
