#pragma once

#include <string>

namespace Orvanta {

class CharacterData;
class EquipData;
struct EquipBaseDataInfo;
struct EquipSetInfo;
struct ItemDataInfo;

// Each answers null for what the record or the tables don't have.
EquipData* findEquip(int instanceId);
EquipData* findWornPiece(const CharacterData& character, int slot);
const EquipBaseDataInfo* findEquipKind(const std::string& equipId);
EquipBaseDataInfo* findEquipKindOf(const EquipData* piece);
const EquipBaseDataInfo* findEquipKindOf(int instanceId);
const EquipSetInfo* findEquipSet(const std::string& setId);
ItemDataInfo* findItemRecord(const std::string& itemId);

int countOwnedMaterial(const std::string& itemId);
// What the analytics call a slot: "weapon".
const char* getSlotEventName(int slot);
// Where the forge makes pieces of this part: "forge_weapon_ui" for "Weapon".
std::string getForgeTarget(const std::string& part);

}  // namespace Orvanta
