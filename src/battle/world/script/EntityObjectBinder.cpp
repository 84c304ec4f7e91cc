#include "battle/world/script/EntityObjectBinder.h"

#include "battle/actors/entity/EntityObject.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {

void EntityObjectBinder::attack(const std::string& skill) {
    m_entity->attackWithSkill(skill);
}

void EntityObjectBinder::talk(const std::string& text) {
    m_entity->talk(text);
}

void EntityObjectBinder::setToDie() {
    m_entity->setCurHp(-10000);
}

int EntityObjectBinder::getMaxHP() {
    return m_entity->getMaxHp();
}

void EntityObjectBinder::dropItem(const std::string& item) {
    m_entity->dropItem(item, DropItemEffect::Chest, false);
}

void EntityObjectBinder::playAnimation(const std::string& name, bool loop) {
    m_entity->playAnimation(name, loop);
}

void EntityObjectBinder::playAnimationAndThenLoop(const std::string& first, const std::string& loop) {
    if (!m_entity->getMainRender()->isOnAct(first)) m_entity->playAnimInStartLoopMode(first, loop);
}

void EntityObjectBinder::changeEmotion(const std::string& leftEye, const std::string& rightEye,
                                       const std::string& mouth) {
    m_entity->changeEmotion(leftEye, rightEye, mouth);
}

void EntityObjectBinder::restoreEmotion() {
    m_entity->restoreEmotion(true, true, true);
}

void EntityObjectBinder::setSkillNameList(const std::string& list) {
    m_entity->setSkillNameList(splitToStringVector(list, ","), -1);
}

void EntityObjectBinder::setNewAI(const std::string& type) {
    m_entity->excuteNpcAI(type);
}

void EntityObjectBinder::addTimer(int timerId, float interval, int count, float delay) {
    m_entity->addTimer(timerId, interval, count, delay);
}

void EntityObjectBinder::removeTimer(int timerId) {
    m_entity->removeTimer(timerId);
}

}  // namespace Orvanta
