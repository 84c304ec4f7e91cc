#pragma once

#include "battle/actors/states/EntityObjectState.h"

namespace Orvanta {

// Walks or runs one way; to turn, a fighter stands by first.
class MoveState final : public EntityObjectState {
public:
    MoveState(EntityObject& entity, EntityMoveType type, const Vec2& dir)
        : EntityObjectState(entity, {.grants = kAnything & ~kMove, .keeps = kWalks}),
          m_type(type),
          m_dir(dir) {}

    void OnEnter() override;
    void playGesture(const std::string& name) override;

private:
    void OnExit() override;

    EntityMoveType m_type;
    Vec2 m_dir;
};

}  // namespace Orvanta
