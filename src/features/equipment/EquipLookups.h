#pragma once

#include <string>

namespace Orvanta {

class EquipData;
struct EquipBaseDataInfo;
struct EquipSetInfo;
struct ItemDataInfo;

// Each answers null for what the record or the tables don't have.
EquipData* findEquip(int instanceId);
const EquipBaseDataInfo* findEquipKind(const std::string& equipId);
const EquipBaseDataInfo* findEquipKindOf(int instanceId);
const EquipSetInfo* findEquipSet(const std::string& setId);
ItemDataInfo* findItemRecord(const std::string& itemId);

int countOwnedMaterial(const std::string& itemId);
// Where the forge makes pieces of this part: "forge_weapon_ui" for "Weapon".
std::string getForgeTarget(const std::string& part);

}  // namespace Orvanta
