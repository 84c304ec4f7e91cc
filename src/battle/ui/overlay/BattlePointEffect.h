#pragma once

namespace engine {
class Armature;
class Label;
}  // namespace engine

namespace Orvanta {

// The team's battle power at the top of the screen, counting up to its new value within a second.
class BattlePointEffect {
public:
    BattlePointEffect();
    ~BattlePointEffect();

    void show(int from, int to);
    void update(float dt);

private:
    bool build();

    RefPtr<Armature> m_armature;
    Label* m_label = nullptr;
    // A float can't tell the powers of late teams apart.
    double m_shown = 0;
    double m_target = 0;
    double m_speed = 0;
};

}  // namespace Orvanta
