/*
 * Keeps the characters, aids, policy entities, smiths, equipment and charts that the player owns,
 * in maps by instance id. Additions go through one insert that never overwrites, and all but
 * smiths are then announced to GlobalObservableCenter with a pointer to the stored entity.
 * Characters and equipment refer to each other by id, so a repair fills in missing wearers when a
 * character is added, or for all characters in localFixedRecord. It can link only equipment that
 * is in the map already, so equipment has to arrive before the repair.
 */
#include <algorithm>

#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/ForgeEntData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

// An entity that is there already stays as it is. Returns the one that the player now has.
template <class Entity>
const Entity* addEntity(std::map<int, Entity>& owned, const Entity& entity) {
    // The pointer leads into the map's own entry, which std::map leaves in place while others come
    // and go. It dangles once this entry is erased.
    return &owned.emplace(entity.m_saveInstanceId, entity).first->second;
}

// The maps are keyed by instance id, so finding a kind means walking all entries.
bool ownsKind(const auto& owned, const std::string& infoId) {
    return std::any_of(owned.begin(), owned.end(),
                       [&](const auto& entry) { return entry.second.m_infoId == infoId; });
}

void removeRelated(auto& owned, int charInstanceId) {
    std::erase_if(owned,
                  [=](const auto& entry) { return entry.second.m_saveRelatedInstanceId == charInstanceId; });
}

void putFixedSkillLast(CharacterData& character, const std::string& fixedSkillId) {
    auto& skills = character.m_saveSkillMap;
    const auto fixed = std::ranges::find(skills, fixedSkillId, &std::pair<std::string, int>::first);
    // The skill that stood last takes the fixed one's old place: fixed, a, b becomes b, a, fixed.
    // An empty list never gets to back(), since nothing is found in it.
    if (fixed != skills.end()) std::swap(*fixed, skills.back());
}

void repairCharacter(int instanceId, CharacterData& character) {
    const CharacterEntInfo* info =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    // Without a configured character its equipment is not linked either.
    if (!info) return;
    putFixedSkillLast(character, info->burst.SkillId);
    for (const auto& [slot, equipId] : character.m_saveEquipInstanceIdMap) {
        EquipData* equip = GameRecord::getInstance()->getEquipDataByInstanceId(equipId);
        // Only a missing wearer is filled in. One that is known stays, so repeating the repair
        // changes nothing.
        if (equip && equip->m_equipCharInstanceId < 0) equip->m_equipCharInstanceId = instanceId;
    }
}

}  // namespace

void GameRecord::addCharDataToMap(const CharacterData& character) {
    const CharacterData* owned = addEntity(m_characterDataMap, character);
    // The repair needs a mutable entry, while addEntity returns a const one. It comes before the
    // notice so that observers see the skills in their final order.
    repairCharacter(character.m_saveInstanceId, m_characterDataMap.at(character.m_saveInstanceId));
    GlobalObservableCenter::getInstance()->notifyPlayerCreated(owned);
}

void GameRecord::addAidEntDataToMap(const AidEntData& aid) {
    const AidEntData* owned = addEntity(m_aidEntDataMap, aid);
    GlobalObservableCenter::getInstance()->notifyAidCreated(owned);
}

void GameRecord::addPolicyEntDataToMap(const PolicyEntData& entity) {
    const PolicyEntData* owned = addEntity(m_policyEntDataMap, entity);
    GlobalObservableCenter::getInstance()->notifyPolicyRoleCreated(owned);
}

void GameRecord::addForgeEntDataToMap(const ForgeEntData& smith) {
    addEntity(m_forgeEntDataMap, smith);
}

void GameRecord::addEquipDataToMap(const EquipData& equip) {
    const EquipData* owned = addEntity(m_equipDataMap, equip);
    // The next id follows the one just added: after equipment 41 it is 42.
    setSaveEquipDataInstanceSn(clampedSum(equip.m_saveInstanceId, 1));
    GlobalObservableCenter::getInstance()->notifyEquipCreated(owned);
}

void GameRecord::addPolicyDataToMap(const PolicyChartData& chart) {
    const PolicyChartData* owned = addEntity(m_policyDataMap, chart);
    GlobalObservableCenter::getInstance()->notifyPolicyChartCreated(owned);
}

// Worn equipment is erased with the character, not put back into the bag. Pointers to any of these
// entities are invalid afterwards.
void GameRecord::removeCharDataFromMapByInstanceId(int charInstanceId) {
    m_characterDataMap.erase(charInstanceId);
    std::erase_if(m_equipDataMap,
                  [=](const auto& entry) { return entry.second.m_equipCharInstanceId == charInstanceId; });
    removeRelated(m_aidEntDataMap, charInstanceId);
    removeRelated(m_policyEntDataMap, charInstanceId);
    removeRelated(m_forgeEntDataMap, charInstanceId);
}

void GameRecord::removeEquipDataFromMapByInstanceId(int equipInstanceId) {
    m_equipDataMap.erase(equipInstanceId);
}

EquipData* GameRecord::getEquipDataByInstanceId(int equipInstanceId) {
    // Negative ids stand for no equipment and are not looked up.
    return equipInstanceId < 0 ? nullptr : findRecord(m_equipDataMap, equipInstanceId);
}

PolicyEntData* GameRecord::getPolicyEntDataByInstanceId(int instanceId) {
    return findRecord(m_policyEntDataMap, instanceId);
}

const PolicyEntInfo* GameRecord::getPolicyEntInfoByInstanceId(int instanceId) const {
    const PolicyEntData* entity = findRecord(m_policyEntDataMap, instanceId);
    return entity ? ConfigDataManager::getInstance()->getPolicyEntInfoById(entity->m_infoId) : nullptr;
}

bool GameRecord::isRepeatPlayerRole(const std::string& infoId) const {
    return ownsKind(m_characterDataMap, infoId);
}

bool GameRecord::isRepeatAidRole(const std::string& infoId) const {
    return ownsKind(m_aidEntDataMap, infoId);
}

bool GameRecord::isRepeatPolicyRole(const std::string& infoId) const {
    return ownsKind(m_policyEntDataMap, infoId);
}

bool GameRecord::isRepeatPolicyData(const std::string& infoId) const {
    return ownsKind(m_policyDataMap, infoId);
}

// Searches the characters' slots and not the wearer noted in the equipment, so it also works
// before a repair. If several characters list the same piece, the lowest instance id wins.
int getEquipEquipedCharInstance(int equipInstanceId) {
    for (const auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap) {
        for (const auto& [slot, worn] : character.m_saveEquipInstanceIdMap) {
            if (worn == equipInstanceId) return instanceId;
        }
    }
    return -1;
}

void localFixedRecord() {
    for (auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap)
        repairCharacter(instanceId, character);
}

}  // namespace Orvanta
