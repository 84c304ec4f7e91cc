#pragma once

#include <string>

#include "engine/render/Sprite.h"

namespace engine {

// A picture whose middle stretches to any content size while its borders keep theirs.
class NinePatchSprite : public Node {
public:
    // `middle` is x, y, width, height from the picture's top left; empty means the middle third.
    // Null when the picture is missing.
    static NinePatchSprite* create(const std::string& file, const Rect& middle = Rect());
    static NinePatchSprite* createWithFrame(SpriteFrame* frame, const Rect& middle = Rect());
    NinePatchSprite();

    void setFrame(SpriteFrame* frame, const Rect& middle = Rect());
    void setGLProgramState(GLProgramState* program) { m_material.program = program; }
    GLProgramState* getGLProgramState() const { return m_material.program; }
    void draw(Renderer& renderer) override;

private:
    RefPtr<SpriteFrame> m_frame;
    Material m_material;
    Rect m_middle;
};

}  // namespace engine
