#pragma once

#include "battle/actors/visuals/VisualEffectRender.h"

namespace engine {
class Bone;
}

namespace Orvanta {

// Shows a visual effect on a bone of its own, which hangs on one of an armature's.
class BoneVisualEffectRender : public VisualEffectRender {
public:
    // An earlier copy of the effect leaves the armature.
    BoneVisualEffectRender(const VisualEffectPosDesc& posDesc, Armature& armature,
                           const std::string& parentBoneName);
    ~BoneVisualEffectRender() override;

    void showEffect() override;
    void removeFromParent() override;
    void update() override;
    void setPosition(const Vec2& position) override;
    void setGlobalZOrder(float order) override;

private:
    void placeDisplay();

    RefPtr<Bone> m_bone;
    RefPtr<Armature> m_parentArmature;
    std::string m_parentBoneName;
};

}  // namespace Orvanta
