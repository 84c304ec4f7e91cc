#pragma once

namespace engine {
class ParticleSystem;
}

namespace Orvanta {

class EntityObject;

// The dust that a fighter raises in a battle: behind it while it runs, and where it takes off or lands.
class EntityDust {
public:
    explicit EntityDust(EntityObject& entity);
    ~EntityDust();

    // Anew in each world.
    void init();
    void remove();
    void startMoveEffect();
    void stopMoveEffect();
    void startOnFeetEffect();
    void stopOnFeetEffect();
    void setTimeScale(float scale);

private:
    EntityObject& m_entity;
    RefPtr<ParticleSystem> m_moveEffect;
    RefPtr<ParticleSystem> m_onFeetEffectLeft;
    RefPtr<ParticleSystem> m_onFeetEffectRight;
};

}  // namespace Orvanta
