#pragma once

#include "config/tables/EffectTables.h"
#include "engine/base/RefPtr.h"

namespace engine {
class Armature;
class Node;
}  // namespace engine

namespace Orvanta {

// The engine's node that shows a visual effect. Without a usable source it shows nothing.
class VisualEffectRender {
public:
    // Pictures become plain sprites, or skins for a bone.
    enum class Pictures { sprites, skins };

    VisualEffectRender(const VisualEffectPosDesc& posDesc, Pictures pictures);
    virtual ~VisualEffectRender();

    virtual void showEffect() = 0;
    virtual void removeFromParent() = 0;
    virtual void setPosition(const Vec2& position) = 0;
    virtual void setGlobalZOrder(float order) = 0;
    virtual void update();
    void pause();
    void resume();

protected:
    enum class Source { none, particle, particle3D, sprite, spriteAnimate, armature };

    // Null for other sources.
    Armature* getArmature() const;

    const VisualEffectPosDesc& m_posDesc;
    const VisualEffectSrcDesc* m_srcDesc;
    Source m_source = Source::none;
    RefPtr<Node> m_display;

private:
    static Source sourceOf(const VisualEffectSrcDesc* desc);
    Node* createDisplay(Pictures pictures) const;
    void updateSpriteAnimation();

    std::size_t m_pictureIndex = 0;
    // Counts frames, not seconds.
    float m_pictureTimer = 0;
};

}  // namespace Orvanta
