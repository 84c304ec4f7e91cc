#pragma once

#include "engine/scene/Layer.h"

namespace engine {

// A layer filled with one colour.
class ColorLayer : public Layer {
public:
    static ColorLayer* create(const Color4B& color) { return createObject<ColorLayer>(color); }
    static ColorLayer* create(const Color4B& color, const Size& size) {
        return createObject<ColorLayer>(color, size);
    }
    using Layer::init;
    bool init(const Color4B& color);
    bool init(const Color4B& color, const Size& size);

    void draw(Renderer& renderer) override;
};

}  // namespace engine
