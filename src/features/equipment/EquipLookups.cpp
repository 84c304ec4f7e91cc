/*
 * Answers questions about equipment and materials from two shared stores: GameRecord for what the
 * player has, ConfigDataManager for the tables. The finders build on each other, from an instance
 * id to the piece and from the piece to its kind, and a null on the way is passed along.
 */
#include "features/equipment/EquipLookups.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {

EquipData* findEquip(int instanceId) {
    return GameRecord::getInstance()->getEquipDataByInstanceId(instanceId);
}

EquipData* findWornPiece(const CharacterData& character, int slot) {
    // The slot number is cast to the enum without a check; a slot with no entry in the map gives
    // null.
    const int* id = findRecord(character.m_saveEquipInstanceIdMap, static_cast<CharacterEquipType>(slot));
    return id ? findEquip(*id) : nullptr;
}

const EquipBaseDataInfo* findEquipKind(const std::string& equipId) {
    return ConfigDataManager::getInstance()->getEquipDataInfoById(equipId);
}

EquipBaseDataInfo* findEquipKindOf(const EquipData* piece) {
    // Takes null so that the result of findEquip can be handed straight in, as the overload below
    // does.
    return piece ? ConfigDataManager::getInstance()->getEquipDataInfoById(piece->m_infoId) : nullptr;
}

const EquipBaseDataInfo* findEquipKindOf(int instanceId) {
    return findEquipKindOf(findEquip(instanceId));
}

const EquipSetInfo* findEquipSet(const std::string& setId) {
    // Both an empty id and the word "null" mean that there is no set, so the table isn't asked.
    if (setId.empty() || setId == "null") return nullptr;
    return findRecord(ConfigDataManager::getInstance()->m_equipSetInfoMap, setId);
}

ItemDataInfo* findItemRecord(const std::string& itemId) {
    return findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, itemId);
}

int countOwnedMaterial(const std::string& itemId) {
    const int* count = findRecord(GameRecord::getInstance()->firstAttr_ownMaterialMap, itemId);
    // A material without an entry counts as zero.
    return count ? *count : 0;
}

const char* getSlotEventName(int slot) {
    constexpr const char* kNames[] = {"hat", "armor", "weapon", "acc"};
    // The slot is used as an index unchecked and must be 0 to 3: 2 gives "weapon".
    return kNames[slot];
}

std::string getForgeTarget(const std::string& part) {
    if (part == "Weapon") return "forge_weapon_ui";
    if (part == "Hat") return "forge_helment_ui";
    // Any part that is not Weapon, Hat or Body ends at the jewelry target, an unknown or empty one
    // included.
    return part == "Body" ? "forge_clothes_ui" : "forge_jewelry_ui";
}

}  // namespace Orvanta
