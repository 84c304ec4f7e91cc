#pragma once

namespace Orvanta {

class EntityObject;

// After enough damage or breaks a fighter can't be broken for a while, if its map gives it that.
class SuperArmor {
public:
    explicit SuperArmor(EntityObject& entity) : m_entity(entity) {}

    bool isOn() const { return m_isInBati; }
    void setOn(bool isOn) { m_isInBati = isOn; }
    void countDamage(float damage);
    void countBreak() { ++m_batiHits; }
    void update(float dt);
    // The flash of a blow that glances off.
    void playBatiEff();

private:
    EntityObject& m_entity;
    bool m_isInBati = false;
    float m_batiDamage = 0;
    int m_batiHits = 0;
    float m_batiTime = 0;
};

}  // namespace Orvanta
