#include "record/types/EquipData.h"

#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "record/GameRecord.h"
#include "record/types/BattlePoint.h"
#include "record/types/RecordStream.h"

namespace Orvanta {

namespace {

// Materials and equipment belong together when their rarities lie in the same band.
constexpr int kRarityBand = 20;

auto streamed(auto& equip) {
    return std::tie(equip.m_saveInstanceId, equip.m_infoId, equip.m_level, equip.m_exp, equip.m_hp,
                    equip.m_hpType, equip.m_atk, equip.m_atkType, equip.m_def, equip.m_defType, equip.m_skill,
                    equip.m_skillType, equip.m_requireLevel, equip.m_equipCharInstanceId,
                    equip.m_bindingCharInstanceId, equip.m_effectIds);
}

// The two kinds of material that a part breaks down into.
std::pair<const char*, const char*> breakdownKinds(const std::string& part) {
    if (part == "Weapon") return {"Ore", "Bone"};
    if (part == "Body") return {"Wood", "Bone"};
    if (part == "Hat") return {"Leather", "Wood"};
    return {"Ore", "Leather"};
}

// The first material of a kind in a band of rarity.
void addMaterial(std::vector<std::string>& materials, const char* kind, int band) {
    for (const auto& [id, material] : ConfigDataManager::getInstance()->getMaterialInfoMap()) {
        const ItemDataInfo* item = material.itemData;
        if (!item || item->Rarity <= 0 || item->Rarity / kRarityBand != band || item->SubType != kind)
            continue;
        materials.push_back(id);
        return;
    }
}

}  // namespace

void EquipData::loadFromeRecord(IStreamIO& stream, int, int) {
    loadFields(stream, streamed(*this));
}

void EquipData::saveToRecord(IStreamIO& stream) {
    saveFields(stream, streamed(*this));
}

int EquipData::getNeedExp(int level) {
    return ConfigDataManager::getInstance()->getEquipGrowExpByLevel(clampedSum(level, 1));
}

float EquipData::getLevelExpPercentage() const {
    const int need = getNeedExp(m_level);
    return need > 0 ? static_cast<float>(m_exp) / static_cast<float>(need) : 0;
}

int EquipData::addExp(int amount) {
    m_exp = clampedSum(m_exp, amount);
    int levels = 0;
    // The refresh may set the level back: only a real need brings this to an end.
    for (int need = getNeedExp(m_level); need > 0 && m_exp >= need; need = getNeedExp(m_level)) {
        ++m_level;
        refreshProperty();
        m_exp -= need;
        ++levels;
    }
    return levels;
}

void EquipData::setCurLevel(int level) {
    m_level = level;
    refreshProperty();
}

void EquipData::setStrengtheningLv(int level) {
    m_strengtheningLv = level;
    refreshProperty();
}

void EquipData::refreshProperty() {
    EquipFuncMgr::getInstance()->refreshEquipProperty(this);
}

void EquipData::clientFakeProperty() {
    EquipFuncMgr::getInstance()->clientFakeProperty(this);
}

int EquipData::getVisualBattlePoint() const {
    return calcBattlePoint(m_atk, m_def, m_hp, m_skill);
}

int EquipData::getBaseAtk(const EquipBaseDataInfo* info) const {
    return m_baseAtk == 0 && info ? info->Atk : m_baseAtk;
}

int EquipData::getBaseDef(const EquipBaseDataInfo* info) const {
    return m_baseDef == 0 && info ? info->Def : m_baseDef;
}

int EquipData::getBaseHp(const EquipBaseDataInfo* info) const {
    return m_baseHp == 0 && info ? info->Hp : m_baseHp;
}

int EquipData::getBaseSkill(const EquipBaseDataInfo* info) const {
    return m_baseSkill == 0 && info ? info->Skill : m_baseSkill;
}

int EquipData::getEquipCharInstanceId() {
    if (m_equipCharInstanceId < 0) return m_equipCharInstanceId;
    const auto& characters = GameRecord::getInstance()->m_characterDataMap;
    const auto wearer = characters.find(m_equipCharInstanceId);
    if (wearer == characters.end()) return m_equipCharInstanceId;
    for (const auto& [slot, equipInstanceId] : wearer->second.m_saveEquipInstanceIdMap) {
        if (equipInstanceId == m_saveInstanceId) return m_equipCharInstanceId;
    }
    return m_equipCharInstanceId = -1;
}

const std::vector<std::string>& EquipData::getBreakdownMaterials() const {
    static std::vector<std::string> materials;
    materials.clear();
    const EquipBaseDataInfo* info = ConfigDataManager::getInstance()->getEquipDataInfoById(m_infoId);
    if (!info || !info->itemData) return materials;
    const int band = info->itemData->Rarity / kRarityBand;
    const auto [first, second] = breakdownKinds(info->ApartName);
    addMaterial(materials, first, band);
    addMaterial(materials, second, band);
    return materials;
}

}  // namespace Orvanta
