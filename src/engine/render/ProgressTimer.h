#pragma once

#include "engine/render/Sprite.h"

namespace engine {

// A sprite of which a share shows: a sector clockwise from the top, or a bar from the left.
class ProgressTimer : public Node {
public:
    enum class Type { radial, bar };

    // Null without a sprite.
    static ProgressTimer* create(Sprite* sprite);
    ProgressTimer();

    void setType(Type type) { m_type = type; }
    // Clamped to 0-100.
    void setPercentage(float percentage);
    float getPercentage() const { return m_percentage; }
    void setMidpoint(const Vec2& midpoint) { m_midpoint = midpoint; }
    void setSprite(Sprite* sprite);
    Sprite* getSprite() const { return m_sprite; }
    // The sprite's.
    void setGLProgramState(GLProgramState* program) {
        if (m_sprite) m_sprite->setGLProgramState(program);
    }
    void draw(Renderer& renderer) override;

private:
    // Of the sprite, at a share of its width and height.
    Vertex vertexAt(const Vec2& share) const;
    void drawBar(Renderer& renderer);
    void drawSector(Renderer& renderer);

    RefPtr<Sprite> m_sprite;
    Type m_type = Type::radial;
    float m_percentage = 0;
    Vec2 m_midpoint{0.5f, 0.5f};
};

}  // namespace engine
