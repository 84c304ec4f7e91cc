#pragma once

#include "battle/actors/states/EntityObjectState.h"

namespace Orvanta {

enum class EntityInAirType;

// Keeps a fighter's state, and turns the requests that this state grants into the next one.
class EntityBehaviors {
public:
    using Callback = std::function<void()>;

    explicit EntityBehaviors(EntityObject& entity);

    // Null after `close`.
    EntityObjectState* getState() const { return m_curState; }
    template <class State>
    State* getStateAs() const {
        return dynamic_cast<State*>(getState());
    }
    void change(EntityObjectState* state);
    // Leaves the state, and takes none any more.
    void close();
    // The same without leaving.
    void dropState();
    void execute(float dt);

    void standBy(EntityIdleType type);
    void moveByKey(const Vec2& dir, EntityMoveType type);
    void moveBy(float distance, EntityMoveType type, LogicDir dir);
    void dash(float distance, float speedX);
    void jump(float height, const Callback& onLand);
    void knockUp(float height, float speedX);
    void fall(float delay, const Callback& onLand);
    void _dashFallDown();
    void attack(const std::string& skillId, EntityObject* target);
    void die();
    // A short movement for who stands or walks.
    void playGesture(const std::string& name);

    void setFrozen(bool isFrozen);
    bool isFrozen() const { return m_isFrozen; }
    void setDizzy(bool isDizzy);
    bool isDizzy() const { return m_isDizzy; }

private:
    void retire(EntityObjectState* successor);
    // False when there is no attack that can be steered.
    bool steerAttack(const Vec2& dir);
    void fly(EntityInAirType type);

    EntityObject& m_entity;
    RefPtr<EntityObjectState> m_curState;
    bool m_isClosed = false;
    bool m_isFrozen = false;
    bool m_isDizzy = false;
};

}  // namespace Orvanta
