#pragma once

namespace Orvanta {

class EntityObject;
class SkillObject;

// A fighter's hit points, and all that a hit sets off on its way to them.
class EntityHealth {
public:
    struct Hit {
        RefPtr<EntityObject> source;
        int damage = 0;
        Vec2 position;
    };

    explicit EntityHealth(EntityObject& entity) : m_entity(entity) {}

    float getHp() const { return m_curHp; }
    int getWholeHp() const { return wholeOf(m_curHp); }
    // As its stat has it.
    int getFullHp() const;
    void setHp(float hp);
    // Each step: a death that the state has refused so far is asked for again. Poison and fire start none.
    void updateDoom();
    void add(float hp) { m_curHp += hp; }
    void recover(float hp);
    // A share of the maximum under which it doesn't fall.
    void setFloor(std::optional<float> ratio) { m_minLimitHpRatio = ratio; }

    // False while no hit reaches it.
    bool admitHit();
    // A hit has two steps: all that is seen and heard of it, and then its cost. None when it isn't admitted.
    std::optional<Hit> showHit(SkillObject& skill, const Vec2& hitPos, const Vec2& hitDir);
    void suffer(const Hit& hit);
    // Takes the hit points that another device has decided; without any the fighter dies.
    void follow(float hp);
    // Damage that would pass a floor is dropped whole.
    void hurt(float damage);

private:
    enum class Doom { none, struck, set };

    static int wholeOf(float hp) { return static_cast<int>(std::clamp(hp, -2e9f, 2e9f)); }

    // The one that these hit points lie under.
    std::optional<float> floorAbove(float hp) const;
    int trim(int damage) const;
    void tally(const EntityObject& source, int damage) const;
    void lose(float damage);

    EntityObject& m_entity;
    float m_curHp = 100;
    Doom m_doom = Doom::none;
    std::optional<float> m_minLimitHpRatio;
};

}  // namespace Orvanta
