#pragma once

#include "battle/actors/visuals/VisualEffect.h"
#include "engine/base/RefPtr.h"

namespace Orvanta {

class NormalVisualEffectRender;
class SkillObject;

// A visual effect on the road that goes where its skill object goes. The object clears it before it ends.
class WorldBySkillVisualEffect : public VisualEffect {
public:
    WorldBySkillVisualEffect(const VisualEffectPosDesc& posDesc, const SkillObject& skill);

    void showEffect() override;

private:
    void _update(float dt) override;
    NormalVisualEffectRender& picture() const;
    Vec2 getScaleOfCaster() const;
    void place();

    const SkillObject& m_skill;
    RefPtr<Node> m_layer;
    bool m_follows;
    bool m_turns;
};

}  // namespace Orvanta
