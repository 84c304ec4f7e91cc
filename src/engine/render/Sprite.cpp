#include "engine/render/Sprite.h"

#include "engine/render/SpriteFrameCache.h"
#include "engine/render/TextureCache.h"

namespace engine {
namespace {

// Null unless the setter has found a picture.
template <class Setter>
Sprite* createWith(Setter set) {
    Sprite* sprite = Sprite::create();
    set(*sprite);
    return sprite->getFrame() ? sprite : nullptr;
}

}  // namespace

Sprite* Sprite::create() {
    return createObject<Sprite>();
}

Sprite* Sprite::create(const std::string& file) {
    return createWith([&](Sprite& sprite) { sprite.setPicture(file); });
}

Sprite* Sprite::createWithFrame(SpriteFrame* frame) {
    return createWith([&](Sprite& sprite) { sprite.setFrame(frame); });
}

Sprite* Sprite::createWithFrameName(const std::string& name) {
    return createWith([&](Sprite& sprite) { sprite.setFrameName(name); });
}

Sprite* Sprite::createWithTexture(Texture* texture) {
    return createWith([&](Sprite& sprite) { sprite.setTexture(texture); });
}

Sprite* Sprite::createWithTexture(Texture* texture, const Rect& rect) {
    return createWith([&](Sprite& sprite) { sprite.setTexture(texture, rect); });
}

Sprite::Sprite() {
    setAnchorPoint({0.5f, 0.5f});
}

bool Sprite::setPicture(const std::string& file) {
    setTexture(file.empty() ? nullptr : TextureCache::instance().addImage(file));
    return m_frame != nullptr;
}

bool Sprite::setFrameName(const std::string& name) {
    SpriteFrame* frame = SpriteFrameCache::instance().getFrame(name);
    if (!frame) return setPicture(name);
    setFrame(frame);
    return true;
}

void Sprite::setTexture(Texture* texture) {
    setTexture(texture, texture ? Rect(Vec2(), texture->getContentSize()) : Rect());
}

void Sprite::setTexture(Texture* texture, const Rect& rect) {
    setFrame(texture ? SpriteFrame::create(texture, rect) : nullptr);
}

void Sprite::setFrame(SpriteFrame* frame) {
    m_frame = frame;
    m_material.texture = getTexture();
    if (!frame) return;
    setContentSize(frame->getRect().size);
    placeCorners();
}

void Sprite::setFlippedX(bool flipped) {
    m_flippedX = flipped;
    placeCorners();
}

void Sprite::setFlippedY(bool flipped) {
    m_flippedY = flipped;
    placeCorners();
}

void Sprite::placeCorners() {
    if (!m_frame) return;
    const Rect& rect = m_frame->getRect();
    const Size picture = m_frame->getTexture()->getContentSize();
    float left = rect.getMinX() / picture.width, right = rect.getMaxX() / picture.width;
    float top = rect.getMinY() / picture.height, bottom = rect.getMaxY() / picture.height;
    if (m_flippedX) std::swap(left, right);
    if (m_flippedY) std::swap(top, bottom);
    m_corners[0] = {{0, 0}, {left, bottom}, {}};
    m_corners[1] = {{rect.size.width, 0}, {right, bottom}, {}};
    m_corners[2] = {{rect.size.width, rect.size.height}, {right, top}, {}};
    m_corners[3] = {{0, rect.size.height}, {left, top}, {}};
}

void Sprite::draw(Renderer& renderer) {
    if (m_frame) renderer.drawQuads(*this, m_material, m_corners, 1);
}

}  // namespace engine
