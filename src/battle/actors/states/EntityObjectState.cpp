/*
 * Holds what the states share: leaving exactly once, tying the end of a movement to the state that
 * played it, and short ways to the entity's common requests.
 */
#include "battle/actors/states/EntityObjectState.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/states/EntityBehaviors.h"

namespace Orvanta {

void EntityObjectState::leave() {
    // The flag is set before OnExit runs, so a nested leave() does nothing and bound steps are
    // already silent.
    if (!std::exchange(m_isOver, true)) OnExit();
}

EntArmature& EntityObjectState::render() const {
    return *m_entity.getMainRender();
}

const EntityActionInfo& EntityObjectState::acts() const {
    return m_entity.getActionInfo();
}

std::function<void()> EntityObjectState::whileCurrent(std::function<void()> step) {
    // The captured reference keeps the state alive as long as the callback is stored, so the raw
    // this inside a step stays valid.
    return [state = RefPtr(this), step = std::move(step)] {
        if (!state->m_isOver) step();
    };
}

void EntityObjectState::playThen(const std::string& name, std::function<void()> atEnd) {
    render().playThen(name, whileCurrent(std::move(atEnd)));
}

void EntityObjectState::standBy() {
    m_entity.tryStandByBehavior(EntityIdleType::Fight);
}

void EntityObjectState::fall() {
    m_entity.tryFallDownBehavior(0, nullptr);
}

bool EntityObjectState::runByHeldKey() {
    const OperateKeyType key = m_entity.getCurOperKeyType();
    // True says that a direction is held, not that the move was granted.
    if (key != OperateKeyType::Left && key != OperateKeyType::Right) return false;
    // No new order of the controls: in a live match each device goes on by itself.
    m_entity.behaviors().moveByKey({key == OperateKeyType::Left ? -1.0f : 1.0f, 0}, EntityMoveType::Run);
    return true;
}

}  // namespace Orvanta
