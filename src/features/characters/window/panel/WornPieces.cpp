/*
 * Tells whether a worn piece has company from its set, and changes the piece in a slot. putOn()
 * works on the local record first, then logs the event and queues the change for the server,
 * without waiting for an answer.
 */
#include "features/characters/window/panel/WornPieces.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/tables/belongsToSet.h"
#include "features/equipment/EquipLookups.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {

bool hasSetPartner(const CharacterData& character, int slot, SetPartner partner) {
    const EquipBaseDataInfo* kind = findEquipKindOf(findWornPiece(character, slot));
    if (!belongsToSet(kind)) return false;
    for (int otherSlot = 0; otherSlot < kEquipSlotCount; ++otherSlot) {
        const EquipBaseDataInfo* other = findEquipKindOf(findWornPiece(character, otherSlot));
        if (otherSlot == slot || !other || other->equipSetId != kind->equipSetId) continue;
        // Kinds are compared by address: two pieces of the same kind satisfy anyPiece but not
        // otherKind.
        if (partner == SetPartner::anyPiece || other != kind) return true;
    }
    return false;
}

bool putOn(CharacterData& character, int slot, int equipInstanceId, const char* event) {
    // The former piece must lose its wearer before the slot is overwritten, since it is found
    // through that slot. A piece that is there already ends the call before anything is logged or
    // queued.
    if (EquipData* former = findWornPiece(character, slot)) {
        if (former->m_saveInstanceId == equipInstanceId) return false;
        former->m_equipCharInstanceId = -1;
    }
    const auto type = static_cast<CharacterEquipType>(slot);
    character.changeSaveEquipData(type, equipInstanceId);
    logEventWithCommonParams(event, {{"equipType", getSlotEventName(slot)}});
    CacheWebserversData::getInstance()->insertOper(
        OPTYPE_EQUIP_CHANGE,
        JsonCreator::getChangeEquipJson(character.m_saveInstanceId, {{type, equipInstanceId}}), true);
    return true;
}

}  // namespace Orvanta
