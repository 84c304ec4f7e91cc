#pragma once

#include <optional>

#include "engine/ui/Widget.h"

namespace engine {

// A rectangle that can clip what lies in it, for drawing and for touches, and can have a plain background.
class LayoutPanel : public Widget {
public:
    static LayoutPanel* create() { return createObject<LayoutPanel>(); }

    void setClippingEnabled(bool enabled) { m_clipping = enabled; }
    bool isClippingEnabled() const { return m_clipping; }
    void setBackgroundColor(const std::optional<Color4B>& color) { m_background = color; }

    bool clipsTouchAt(const Vec2& world) const override;
    void beforeDraw(Renderer& renderer) override;
    void draw(Renderer& renderer) override;

private:
    std::optional<Color4B> m_background;
    bool m_clipping = false;
};

}  // namespace engine
