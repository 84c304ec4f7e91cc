#pragma once

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

class EntArmature;
class EntityObject;
struct EntityActionInfo;

// What a fighter is doing. The state decides which requests it grants, which motions run and what the body
// plays. One that is replaced lives until the end of the turn, since that happens inside its own calls.
class EntityObjectState : public Ref {
public:
    virtual void OnEnter() = 0;
    virtual void OnExecute(float /*dt*/) {}
    // Runs `OnExit`, once. No movement's end reaches the state afterwards.
    void leave();
    bool isOver() const { return m_isOver; }
    // Plays a movement in between, if the state has one of its own to come back to.
    virtual void playGesture(const std::string& /*name*/) {}

    virtual bool canStandbyBehavior() { return grants(kStandBy); }
    virtual bool canMoveBehavior() const { return grants(kMove); }
    virtual bool canAttackBehavior() const { return grants(kAttack); }
    virtual bool canFloatUpBehavior() const { return grants(kFloatUp); }
    virtual bool canDashBehavior() const { return grants(kDash); }
    virtual bool canBeBreakBehavior() const { return grants(kBeBreak); }
    bool canDieBehavior() const { return grants(kDie); }
    bool canJumpBehavior() const { return grants(kJump); }

    // A flag that the state doesn't keep stays false.
    bool getShouldUpdateMovePhysical() const { return m_flags & kWalks; }
    void setShouldUpdateMovePhysical(bool isOn) { setFlag(kWalks, isOn); }
    bool getShouldUpdateDashPhysical() const { return m_flags & kDashes; }
    void setShouldUpdateDashPhysical(bool isOn) { setFlag(kDashes, isOn); }
    bool getShouldUpdateFloatUpPhysical() const { return m_flags & kRises; }
    void setShouldUpdateFloatUpPhysical(bool isOn) { setFlag(kRises, isOn); }
    bool getShouldUpdateFloatingPhysical() const { return m_flags & kFalls; }
    void setShouldUpdateFloatingPhysical(bool isOn) { setFlag(kFalls, isOn); }
    bool getIsInBreaking() const { return m_flags & kBroken; }
    void setIsInBreaking(bool isOn) { setFlag(kBroken, isOn); }
    bool getIsLayOnGround() const { return m_flags & kLies; }
    void setIsLayOnGround(bool isOn) { setFlag(kLies, isOn); }

protected:
    // Requests, and flags.
    static constexpr unsigned kStandBy = 1, kDie = 2, kMove = 4, kAttack = 8, kJump = 16, kFloatUp = 32,
                              kDash = 64, kBeBreak = 128, kAnything = 255;
    static constexpr unsigned kWalks = 1, kDashes = 2, kRises = 4, kFalls = 8, kBroken = 16, kLies = 32;

    struct Rules {
        // Always; a state overrides the question where it depends.
        unsigned grants = 0;
        unsigned keeps = 0;
    };

    EntityObjectState(EntityObject& entity, Rules rules) : m_entity(entity), m_rules(rules) {}

    virtual void OnExit() {}

    EntArmature& render() const;
    const EntityActionInfo& acts() const;
    // The step, for as long as this state lasts.
    std::function<void()> whileCurrent(std::function<void()> step);
    void playThen(const std::string& name, std::function<void()> atEnd);
    void standBy();
    void fall();
    // False when no key is held.
    bool runByHeldKey();

    EntityObject& m_entity;

private:
    bool grants(unsigned request) const { return m_rules.grants & request; }
    void setFlag(unsigned flag, bool isOn) {
        m_flags = (isOn ? m_flags | flag : m_flags & ~flag) & m_rules.keeps;
    }

    Rules m_rules;
    unsigned m_flags = 0;
    bool m_isOver = false;
};

// For `EntityObject::changeNewState`.
template <class State, class... Arguments>
State* createState(EntityObject& entity, Arguments&&... arguments) {
    return autoreleased(new State(entity, std::forward<Arguments>(arguments)...));
}

}  // namespace Orvanta
