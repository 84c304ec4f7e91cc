#pragma once

#include "battle/world/model/scenery/ArmatureEnv.h"

namespace Orvanta {

class BaseWorld;
class FZHint;
class SkillEffect;
struct FZParam;

// A sign whose effect lies on the player's team until three hits have broken it.
class FZObject : public ArmatureEnv {
public:
    FZObject();
    ~FZObject() override;
    virtual bool initByFZParam(const FZParam* param);

    void onBeHit(SkillObject* skill, HitEffectType effect, const Vec2& hitPos, const Vec2& hitDir) override;
    // It breaks, and is dead once that has been shown.
    void onDie(float) override;

    FZHint* getFZHint() const { return m_fzHint.get(); }
    // Null for an unknown id.
    SkillEffect* getSkillEffect() const { return m_skillEffect.get(); }
    int getBuffId() const { return m_buffId; }
    void setBuffId(int id) { m_buffId = id; }
    bool getIsDying() const { return m_isDying; }
    void setIsDying(bool isDying) { m_isDying = isDying; }
    void setGameWorld(BaseWorld* world) { m_gameWorld = world; }

private:
    float getFlashZOrder() const;
    // Returns the smoke.
    Node* showDebris();

    RefPtr<FZHint> m_fzHint;
    RefPtr<SkillEffect> m_skillEffect;
    BaseWorld* m_gameWorld = nullptr;
    int m_buffId = -1;
    int m_hitCount = 0;
    bool m_isDying = false;
};

}  // namespace Orvanta
