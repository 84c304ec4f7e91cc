#pragma once

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

class EntityObject;

// How a fighter dies, fades from the world, or rises again.
class EntityDeath {
public:
    using Callback = std::function<void()>;

    explicit EntityDeath(EntityObject& entity) : m_entity(entity) {}

    // Once: who is dying or dead doesn't die again.
    void die();
    void playDieAct(const Callback& onDone);
    // What a corpse does at the end of its pause.
    void dropAndDisappear();
    void dropItems(bool isDeath, const Callback& onDone);
    void disappear(EntityDisappearType type, float time);
    void reborn(const Callback& onDone);

    bool isDisappeared() const { return m_isDisappeared; }
    bool isDisappearDone() const { return m_isDisappearDone; }
    bool isOver() const;

private:
    void count();
    void showDeathEffect(float seconds);
    void fade(EntityDisappearType type, float seconds);
    void completeRevival(const Callback& onDone);

    EntityObject& m_entity;
    bool m_isDieActPlayed = false;
    bool m_isDisappeared = false;
    bool m_isFading = false;
    bool m_isDisappearDone = false;
};

}  // namespace Orvanta
