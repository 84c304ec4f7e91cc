#pragma once

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

class EntityObject;
class HpStrip;

// Shows a fighter's hit points: on the small strip over its head, and a boss's on the battle's big one.
class EntityHpStrips {
public:
    explicit EntityHpStrips(EntityObject& entity) : m_entity(entity) {}

    void setHasOwn(bool hasStrip);
    bool hasOwn() const { return m_hasHpStrip; }
    // Both keep the small one over the body and the same way round.
    void update();
    void face(LogicDir dir);
    void fadeOut(float seconds);

    // At a boss's entrance.
    void showBossStrip();
    // A big strip that shows another boss goes to this one's bar at those hit points.
    void takeBossStrip(int hp);
    void show(int hp, int maxHp, bool isIncrease);

private:
    // Null for who is no boss, and outside a battle.
    HpStrip* bossStrip() const;
    int barOf(int hp) const;
    void createOwn();
    void showOnBossStrip(HpStrip& strip, int hp, bool isIncrease);
    void name(HpStrip& strip) const;

    EntityObject& m_entity;
    bool m_hasHpStrip = false;
    HpStrip* m_hpStripNode = nullptr;
};

}  // namespace Orvanta
