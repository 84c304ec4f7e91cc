#pragma once

#include <string>

#include "engine/render/Sprite.h"

namespace engine {

// A picture that nodes are rendered into, at once: they may be moved or freed right after `draw`.
class RenderTexture : public Node {
public:
    static RenderTexture* create(int width, int height) { return createObject<RenderTexture>(width, height); }
    using Node::init;
    bool init(int width, int height);

    // Clears the picture; what `draw` renders until `end` adds up.
    void begin(const Color4F& clearColor = Color4F(0, 0, 0, 0));
    // By the node's own transform: the texture's lower left corner is its parent's origin.
    void draw(Node* node);
    using Node::draw;
    void end() {}

    // The child that shows the picture upright. A plain sprite of its texture stands on its head.
    Sprite* getSprite() const { return m_sprite; }
    // Upright, PNG or JPEG by ending, into the writable directory; finished on return.
    bool saveToFile(const std::string& name);

private:
    Sprite* m_sprite = nullptr;
    RefPtr<Texture> m_texture;
};

}  // namespace engine
