#include "features/characters/window/panel/CharFigure.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/ConfigDataManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/RandomIndex.h"
#include "core/layout/NodeHelpers.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

constexpr char kName[] = "charEnt";

}  // namespace

CharFigure::CharFigure(Node& holder) : m_holder(holder), m_changeEffect(loadArmature(kChangeEffect, "Huan")) {
    if (m_changeEffect) m_holder.addChild(m_changeEffect, 10);
}

void CharFigure::show(const CharacterData& character) {
    if (m_entity) m_entity->removeFromParent();
    m_entity = EntityCreateHelper::createPlayerByRoleData(&character, kName, true);
    if (!m_entity) return;
    m_entity->setPosition(0, 0);
    m_entity->setScale(0.8f);
    m_holder.addChild(m_entity, 0, kName);
}

void CharFigure::dress(const CharacterData& character) {
    if (!m_entity) return;
    int attack = 0, defence = 0, hp = 0, skill = 0;
    for (const auto& [slot, id] : character.m_saveEquipInstanceIdMap) {
        const EquipData* piece = GameRecord::getInstance()->getEquipDataByInstanceId(id);
        if (!piece) continue;
        m_entity->changeEquip(id);
        attack = clampedSum(attack, piece->m_atk);
        defence = clampedSum(defence, piece->m_def);
        hp = clampedSum(hp, piece->m_hp);
        skill = clampedSum(skill, piece->m_skill);
    }
    m_entity->refreshEquipBaseData(attack, defence, hp, skill);
}

void CharFigure::celebrate(const CharacterData& character, bool isSetCompleted, int rarity) {
    if (m_changeEffect) {
        m_changeEffect->getAnimation()->playWithIndex(isSetCompleted ? 1 : 0);
        m_changeEffect->getAnimation()->setSpeedScale(0.7f);
        m_changeEffect->setAllGlobalZOrder(1001);
    }
    const CharacterEntInfo* kind =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    if (kind && !kind->swapEquipSkillList.empty())
        playOnce(kind->swapEquipSkillList[randomIndex(kind->swapEquipSkillList.size())]);
    else if (rarity >= getWholeParam("equipBaqiThreshold", 1))
        playOnce("Baqi");
}

void CharFigure::setGlobalZOrder(float order) {
    if (m_entity) m_entity->setAllGlobalZOrder(order);
}

void CharFigure::playOnce(const std::string& movement) {
    if (!m_entity) return;
    m_entity->playAnimation(movement, false);
    m_entity->getMainRender()->getAnimation()->setMovementHandler(
        [entity = m_entity](Armature* body, MovementEventType type, const std::string&) {
            if (type != MovementEventType::complete) return;
            entity->runIdleAction(EntityIdleType::Normal, true);
            body->getAnimation()->setMovementHandler(nullptr);
        });
}

}  // namespace Orvanta
