#include "battle/world/script/Trigger.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/model/BaseWorld.h"
#include "battle/world/script/ScriptTrigger.h"
#include "battle/world/script/StateTriggerCondition.h"

namespace Orvanta {

namespace {

constexpr int kAreaType = 0;
// A busy entity finishes what it does first, unless it is about to leave the area unnoticed.
constexpr float kLastStretch = 50;

bool isBusy(const EntityObject& entity) {
    return !entity.isInStandByState() && !entity.isInMoveState() &&
           !entity.getIsCheckTriggerWhenAutoNormalFight();
}

}  // namespace

Trigger* Trigger::createTrigger(const TriggerParam& param) {
    return param.fileName.empty() ? nullptr : ScriptTrigger::create(param);
}

bool Trigger::init(const TriggerParam& param) {
    if (param.type == kAreaType) m_condition = adopt(new StateTriggerCondition(param.rect));
    setNpcName(param.npcName);
    return true;
}

void Trigger::setTriggerRegion(const Rect& region) {
    if (m_condition) m_condition->setArea(region);
}

TriggerEvent Trigger::test(BaseWorld* world) {
    const RefPtr<EntityObject> entity =
        m_npcName.empty() ? world->getPlayer() : world->getNPCByName(m_npcName);
    if (!entity || !m_condition) return TriggerEvent::None;
    const Rect& area = m_condition->getArea();
    const float x = world->nearestTo(area.getMidX(), entity->getPositionX());
    if (isBusy(*entity) && area.getMaxX() - kLastStretch > x) return TriggerEvent::None;

    const TriggerEvent event = m_condition->test({x, entity->getPositionY()});
    if (event == TriggerEvent::Entered) onEnter(*entity);
    if (event == TriggerEvent::Left) onExit(*entity);
    return event;
}

}  // namespace Orvanta
