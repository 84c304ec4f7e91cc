#pragma once

#include "battle/actors/states/EntityObjectState.h"

namespace Orvanta {

// Stands, ready for anything. A direction key that is still held makes it run on.
class StandByState final : public EntityObjectState {
public:
    StandByState(EntityObject& entity, EntityIdleType type)
        : EntityObjectState(entity, {.grants = kAnything}), m_type(type) {}

    void OnEnter() override;
    void playGesture(const std::string& name) override;

private:
    EntityIdleType m_type;
};

}  // namespace Orvanta
