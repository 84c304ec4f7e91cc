#pragma once

namespace Orvanta {

class EntityObject;
struct DropInfo;

// What hits and death shake out of a fighter: the rewards of its drop table, and energy for who struck it.
class EntityLoot {
public:
    explicit EntityLoot(EntityObject& entity) : m_entity(entity) {}

    // All at once; a won battle waits for them.
    void dropOnDeath();
    // One after the other.
    void dropInTurn();
    // As its map says: at each hit, or after so much damage.
    void dropOnHit(int damage);

    void giveEnergyOnHit(EntityObject& striker, const Vec2& position);
    void giveEnergyOnDeath(EntityObject& striker, const Vec2& position);

private:
    const std::vector<DropInfo>* findTable() const;
    std::vector<std::string> roll() const;
    bool isHitDropDue() const;
    void showCoinSpray();
    void _dropSpChip(EntityObject& target, float sp, const Vec2& position);

    EntityObject& m_entity;
    // Since the last drop by damage.
    float m_dropDamageTaken = 0;
};

}  // namespace Orvanta
