#include "engine/scene/ColorLayer.h"

#include "engine/render/Renderer.h"

namespace engine {

bool ColorLayer::init(const Color4B& color) {
    setColor(color.rgb());
    setOpacity(color.a);
    return true;
}

bool ColorLayer::init(const Color4B& color, const Size& size) {
    setContentSize(size);
    return init(color);
}

void ColorLayer::draw(Renderer& renderer) {
    const Size size = getContentSize();
    const Color4B white;
    const Vertex corners[] = {{{0, 0}, {}, white},
                              {{size.width, 0}, {}, white},
                              {{size.width, size.height}, {}, white},
                              {{0, size.height}, {}, white}};
    renderer.drawQuads(*this, Material(), corners, 1);
}

}  // namespace engine
