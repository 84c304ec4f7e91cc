#pragma once

#include <string>

#include "engine/render/Renderer.h"
#include "engine/render/SpriteFrame.h"
#include "engine/scene/Node.h"

namespace engine {

// A picture. Its anchor is the middle.
class Sprite : public Node {
public:
    static Sprite* create();
    // Null when the picture is missing, as are the three below.
    static Sprite* create(const std::string& file);
    static Sprite* createWithFrame(SpriteFrame* frame);
    // A name without a cached frame is tried as a file.
    static Sprite* createWithFrameName(const std::string& name);
    static Sprite* createWithTexture(Texture* texture);
    static Sprite* createWithTexture(Texture* texture, const Rect& rect);
    Sprite();

    // Each shows the whole new picture and takes its size. Missing or empty: shows nothing, keeps the size.
    bool setPicture(const std::string& file);
    void setFrame(SpriteFrame* frame);
    bool setFrameName(const std::string& name);
    void setTexture(Texture* texture);
    void setTexture(Texture* texture, const Rect& rect);
    // Null when it shows nothing.
    SpriteFrame* getFrame() const { return m_frame; }
    Texture* getTexture() const { return m_frame ? m_frame->getTexture() : nullptr; }

    // Forces the size without stretching the picture.
    using Node::setContentSize;
    void setFlippedX(bool flipped);
    void setFlippedY(bool flipped);

    void setBlend(Blend blend) { m_material.blend = blend; }
    // Null: the normal look. Survives a change of the picture.
    void setGLProgramState(GLProgramState* program) { m_material.program = program; }
    GLProgramState* getGLProgramState() const { return m_material.program; }

    // What it draws, for nodes that show a part of it. Corners counter-clockwise from the lower left.
    const Material& getMaterial() const { return m_material; }
    const Vertex* getCorners() const { return m_corners; }
    void draw(Renderer& renderer) override;

protected:
    // Added to the pixels after tinting.
    void setAddedColor(const Color4F& color) { m_material.added = color; }

private:
    void placeCorners();

    RefPtr<SpriteFrame> m_frame;
    Material m_material;
    Vertex m_corners[4];
    bool m_flippedX = false;
    bool m_flippedY = false;
};

}  // namespace engine
