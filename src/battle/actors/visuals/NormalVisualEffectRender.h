#pragma once

#include "battle/actors/visuals/VisualEffectRender.h"

namespace Orvanta {

// Shows a visual effect as a child of some node, in a container that places and mirrors it.
class NormalVisualEffectRender : public VisualEffectRender {
public:
    explicit NormalVisualEffectRender(const VisualEffectPosDesc& posDesc);

    // The node must live until the effect is shown or removed.
    void addToParent(Node* parent) { m_parentNode = parent; }
    void showEffect() override;
    // An armature with an out action plays that first.
    void removeFromParent() override;
    void update() override;

    void setPosition(const Vec2& position) override;
    void setGlobalZOrder(float order) override;
    void setZOrder(int order) { m_zOrder = order; }
    // 1, or -1 to mirror it.
    void setDirect(float direct);
    // Turns particles only.
    void setRotation(float degrees);
    void setBaseScale(float scaleX, float scaleY);
    // What an effect that scales by itself covers.
    void setRect(const Rect& rect);

private:
    RefPtr<Node> m_container;
    Node* m_parentNode = nullptr;
    int m_zOrder = 0;
    bool m_isEntering = false;
};

}  // namespace Orvanta
