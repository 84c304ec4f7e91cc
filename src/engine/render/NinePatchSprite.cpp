/*
 * Draws a picture as a grid of three by three quads. setFrame stores the frame, its texture and
 * the middle; draw cuts both axes anew each time, so a changed content size needs no further call.
 * Across, the cuts run from the left; down, they run from the picture's top and are turned over
 * for the node.
 */
#include "engine/render/NinePatchSprite.h"

#include "engine/render/TextureCache.h"

namespace engine {
namespace {

// Where the columns or rows end on the picture (0 to 1 of the texture) and in the node.
struct Cuts {
    float picture[4];
    float place[4];
};

// A node smaller than its two borders shrinks them.
Cuts cut(float start, float length, float middle, float middleLength, float textureLength, float nodeLength) {
    const float before = middle, after = length - middle - middleLength;
    const float shrink = before + after > nodeLength ? nodeLength / (before + after) : 1;
    Cuts cuts{{start, start + before, start + before + middleLength, start + length},
              {0, before * shrink, nodeLength - after * shrink, nodeLength}};
    for (float& edge : cuts.picture) edge /= textureLength;
    return cuts;
}

}  // namespace

NinePatchSprite* NinePatchSprite::create(const std::string& file, const Rect& middle) {
    Texture* texture = TextureCache::instance().addImage(file);
    if (!texture) return nullptr;
    return createWithFrame(SpriteFrame::create(texture, Rect(Vec2(), texture->getContentSize())), middle);
}

NinePatchSprite* NinePatchSprite::createWithFrame(SpriteFrame* frame, const Rect& middle) {
    if (!frame) return nullptr;
    auto* sprite = createObject<NinePatchSprite>();
    sprite->setFrame(frame, middle);
    return sprite;
}

NinePatchSprite::NinePatchSprite() {
    setAnchorPoint({0.5f, 0.5f});
}

void NinePatchSprite::setFrame(SpriteFrame* frame, const Rect& middle) {
    m_frame = frame;
    m_material.texture = frame ? frame->getTexture() : nullptr;
    // Without a frame the middle and the content size stay as they were, and draw does nothing.
    if (!frame) return;
    const Size size = frame->getRect().size;
    m_middle =
        middle == Rect() ? Rect(size.width / 3, size.height / 3, size.width / 3, size.height / 3) : middle;
    // Replaces any size set before, so a stretched node needs its size set again after a new
    // frame.
    setContentSize(size);
}

void NinePatchSprite::draw(Renderer& renderer) {
    if (!m_frame) return;
    const Rect& rect = m_frame->getRect();
    const Size texture = m_frame->getTexture()->getContentSize(), size = getContentSize();
    const Cuts x = cut(rect.origin.x, rect.size.width, m_middle.origin.x, m_middle.size.width, texture.width,
                       size.width);
    const Cuts y = cut(rect.origin.y, rect.size.height, m_middle.origin.y, m_middle.size.height,
                       texture.height, size.height);

    const auto corner = [&](int column, int row) {  // rows count from the picture's top
        return Vertex{{x.place[column], size.height - y.place[row]}, {x.picture[column], y.picture[row]}, {}};
    };
    // Corners go anticlockwise from the lower left; a step of 1 in `dy` means the lower edge, as
    // rows count downwards.
    Vertex vertices[9 * 4], *next = vertices;
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            for (const auto& [dx, dy] : {std::pair(0, 1), {1, 1}, {1, 0}, {0, 0}})
                *next++ = corner(column + dx, row + dy);
    renderer.drawQuads(*this, m_material, vertices, 9);
}

}  // namespace engine
