#include "engine/scene/ColorLayer.h"

#include "engine/render/PlainPanel.h"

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
    drawPlainPanel(renderer, *this, Color4B());
}

}  // namespace engine
