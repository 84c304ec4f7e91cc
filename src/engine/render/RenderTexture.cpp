/*
 * Passes each call straight to the director's Renderer, which clears, fills or reads the texture.
 * Nothing is queued, so `end` has no work left.
 */
#include "engine/render/RenderTexture.h"

#include "engine/director/Director.h"
#include "engine/render/Image.h"

namespace engine {

bool RenderTexture::init(int width, int height) {
    if (width <= 0 || height <= 0) return false;
    m_texture = Texture::createTarget(width, height);
    m_sprite = Sprite::createWithTexture(m_texture);
    // GL fills a target from the bottom row, whereas pictures from files start at the top.
    m_sprite->setFlippedY(true);
    addChild(m_sprite);
    return Node::init();
}

void RenderTexture::begin(const Color4F& clearColor) {
    Director::instance().renderer().clear(*m_texture, clearColor);
}

void RenderTexture::draw(Node* node) {
    if (node) Director::instance().renderer().renderInto(*m_texture, *node);
}

bool RenderTexture::saveToFile(const std::string& name) {
    return Director::instance().renderer().read(*m_texture)->saveToFile(name);
}

}  // namespace engine
