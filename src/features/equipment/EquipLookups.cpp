#include "features/equipment/EquipLookups.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {

EquipData* findEquip(int instanceId) {
    return GameRecord::getInstance()->getEquipDataByInstanceId(instanceId);
}

const EquipBaseDataInfo* findEquipKind(const std::string& equipId) {
    return ConfigDataManager::getInstance()->getEquipDataInfoById(equipId);
}

const EquipBaseDataInfo* findEquipKindOf(int instanceId) {
    const EquipData* equip = findEquip(instanceId);
    return equip ? findEquipKind(equip->m_infoId) : nullptr;
}

const EquipSetInfo* findEquipSet(const std::string& setId) {
    if (setId.empty() || setId == "null") return nullptr;
    return findRecord(ConfigDataManager::getInstance()->m_equipSetInfoMap, setId);
}

ItemDataInfo* findItemRecord(const std::string& itemId) {
    return findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, itemId);
}

int countOwnedMaterial(const std::string& itemId) {
    const int* count = findRecord(GameRecord::getInstance()->firstAttr_ownMaterialMap, itemId);
    return count ? *count : 0;
}

std::string getForgeTarget(const std::string& part) {
    if (part == "Weapon") return "forge_weapon_ui";
    if (part == "Hat") return "forge_helment_ui";
    return part == "Body" ? "forge_clothes_ui" : "forge_jewelry_ui";
}

}  // namespace Orvanta
