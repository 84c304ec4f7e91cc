/*
 * Clips drawing and touches to the panel's own rectangle when clipping is on, and draws the
 * background colour if one is set.
 */
#include "engine/ui/LayoutPanel.h"

#include "engine/render/PlainPanel.h"
#include "engine/render/Renderer.h"

namespace engine {

bool LayoutPanel::clipsTouchAt(const Vec2& world) const {
    return m_clipping && !Widget::hitTest(world);
}

void LayoutPanel::beforeDraw(Renderer& renderer) {
    if (m_clipping) renderer.clip({{0, 0}, getContentSize()});
}

void LayoutPanel::draw(Renderer& renderer) {
    if (m_background) drawPlainPanel(renderer, *this, *m_background);
}

}  // namespace engine
