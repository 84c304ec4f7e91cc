#include "battle/actors/skills/EntitySkills.h"

#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// Null unless they drive this fighter.
OperateLayer* controlsOf(const EntityObject& entity) {
    OperateLayer* controls = GameFrame::currentControls();
    return controls && controls->getCurOperateObj() == &entity ? controls : nullptr;
}

}  // namespace

const CharacterData* findOwnCharacter(int charInstanceId) {
    return findRecord(GameRecord::getInstance()->m_characterDataMap, charInstanceId);
}

void EntitySkills::setList(const std::vector<std::string>& skillIds, const CharacterData* character) {
    m_skillCDTimes.clear();
    for (const std::string& id : skillIds) {
        const SkillCompositeInfo* skill =
            findSkill(character ? id + "_" + std::to_string(character->getSkillLevelById(id)) : id);
        if (!skill) continue;
        if (skill->triggerType == "onDie") addSkillIDToOnDieListener(id);
        if (skill->triggerType == "onBehit") addSkillIDToOnBeHitListener(id);
        m_skillCDTimes.emplace(id, EntityObject::CDTimeDesc{.cdTime = skill->cdTime});
    }
    m_skillIds.clear();
    for (const auto& [id, coolDown] : m_skillCDTimes) m_skillIds.push_back(id);
}

float EntitySkills::getTimeLeft(const std::string& skillId) const {
    const auto* coolDown = findRecord(m_skillCDTimes, skillId);
    return coolDown ? coolDown->remainTime : 0;
}

void EntitySkills::setCoolDownTime(const std::string& skillId, float seconds) {
    if (auto* coolDown = findRecord(m_skillCDTimes, skillId)) coolDown->cdTime = seconds;
}

void EntitySkills::startCoolDown(const std::string& skillId) {
    if (auto* coolDown = findRecord(m_skillCDTimes, skillId))
        coolDown->remainTime =
            std::max(0.0f, (coolDown->cdTime - m_entity.getSkillCDDecValue()) * m_entity.getSkillCDRatio());
}

void EntitySkills::endAllCoolDowns() {
    OperateLayer* controls = controlsOf(m_entity);
    for (auto& [id, coolDown] : m_skillCDTimes) {
        coolDown.remainTime = 0;
        if (controls) controls->refreshSkillBtnUI(id, 0, 0);
    }
}

void EntitySkills::changeCoolDownRatio(float delta) {
    const float former = m_entity.getSkillCDRatio();
    m_entity.setSkillCDRatio(former + delta);
    if (former == 0) return;
    for (auto& [id, coolDown] : m_skillCDTimes) coolDown.remainTime *= (former + delta) / former;
}

void EntitySkills::updateCoolDowns(float dt) {
    OperateLayer* controls = controlsOf(m_entity);
    for (auto& [id, coolDown] : m_skillCDTimes) {
        coolDown.remainTime = std::max(coolDown.remainTime - dt, 0.0f);
        if (!controls) continue;
        const float left = currentMode().showsCoolDowns ? coolDown.remainTime : 0;
        controls->refreshSkillBtnUI(id, coolDown.cdTime > 0 ? left / coolDown.cdTime * 100 : 0, left);
    }
}

void EntitySkills::castBurst() {
    const CharacterEntInfo* character =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(m_entity.getEntId());
    GameWorld* world = gameWorldOf(m_entity);
    if (!character || !world || world->isInBurstMode() || m_entity.isInAttackState() ||
        m_entity.getIsInBreaking())
        return;
    m_entity.setCurSp(0);
    m_entity.tryStandByBehavior(EntityIdleType::Fight);
    world->enterBurstMode(character->burst, &m_entity);
}

SkillObject* EntitySkills::createFirstObject(const std::string& skillId) {
    const SkillCompositeInfo* skill = findSkill(skillId);
    return SkillObject::createSkillObject(&m_entity, skill ? findRecordAt(skill->skillObjs, 0) : nullptr,
                                          nullptr);
}

void EntitySkills::leaveWorld() {
    const auto* world = dynamic_cast<const GameWorld*>(m_entity.getCurWorld());
    if (!world) return;
    for (const auto* skills : {&world->getSkillObjects(), &world->getNewSkillObjects()}) {
        for (const auto& skill : *skills) {
            if (skill->getTargetEntity() == &m_entity) skill->setTargetEntity(nullptr);
            if (skill->getSourceEntityObject() != &m_entity) continue;
            skill->setNeedDeleteOnDestruct();
            skill->setSourceEntityObject(nullptr);
        }
    }
}

void EntitySkills::checkOnBeHitSkillListener() {
    for (const std::string& id : m_onBeHitSkillListeners) m_entity.attackWithSkill(id);
}

}  // namespace Orvanta
