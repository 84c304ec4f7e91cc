#include "engine/ui/LayoutPanel.h"

#include "engine/render/Renderer.h"

namespace engine {

bool LayoutPanel::clipsTouchAt(const Vec2& world) const {
    return m_clipping && !Widget::hitTest(world);
}

void LayoutPanel::beforeDraw(Renderer& renderer) {
    if (m_clipping) renderer.clip({{0, 0}, getContentSize()});
}

void LayoutPanel::draw(Renderer& renderer) {
    if (!m_background) return;
    static const Material plain;
    const auto [width, height] = getContentSize();
    const Vertex corners[] = {{{0, 0}, {}, *m_background},
                              {{width, 0}, {}, *m_background},
                              {{width, height}, {}, *m_background},
                              {{0, height}, {}, *m_background}};
    renderer.drawQuads(*this, plain, corners, 1);
}

}  // namespace engine
