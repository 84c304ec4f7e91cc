#include "engine/render/Texture.h"

#include <GLES2/gl2.h>

#include "engine/base/Census.h"
#include "engine/director/Director.h"
#include "engine/platform/View.h"
#include "engine/render/Image.h"

namespace engine {

bool Texture::areDrawn() {
    const View* view = Director::instance().getView();
    return view && view->kind() != View::Kind::null;
}

Texture* Texture::create(const Image& image, Source source) {
    auto* texture = new Texture(image.getWidth(), image.getHeight(), false);
    texture->m_source = std::move(source);
    if (areDrawn()) texture->upload(&image);
    return static_cast<Texture*>(texture->autorelease());
}

Texture* Texture::createTarget(int width, int height) {
    auto* texture = new Texture(width, height, true);
    if (areDrawn()) texture->upload(nullptr);
    return static_cast<Texture*>(texture->autorelease());
}

Texture::Texture(int width, int height, bool renderTarget)
    : m_width(width), m_height(height), m_renderTarget(renderTarget) {
    ++Census::textures;
}

void Texture::upload(const Image* image) const {
    const std::size_t size =
        std::size_t{4} * static_cast<std::size_t>(m_width) * static_cast<std::size_t>(m_height);
    const bool fits = image && image->getPixels().size() == size;
    const std::vector<unsigned char> clear(fits ? 0 : size);
    m_context = {};
    glGenTextures(1, &m_name);
    glBindTexture(GL_TEXTURE_2D, m_name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, m_width, m_height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 (fits ? image->getPixels() : clear).data());
}

Texture::~Texture() {
    --Census::textures;
    if (m_name && !m_context.isLost()) glDeleteTextures(1, &m_name);
}

unsigned Texture::getName() const {
    if (m_name && m_context.isLost()) upload(m_source ? m_source().get() : nullptr);
    return m_name;
}

void Texture::update(int x, int y, const Image& part) {
    const unsigned name = getName();
    if (!name || x < 0 || y < 0 || x + part.getWidth() > m_width || y + part.getHeight() > m_height) return;
    glBindTexture(GL_TEXTURE_2D, name);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.getWidth(), part.getHeight(), GL_RGBA, GL_UNSIGNED_BYTE,
                    part.getPixels().data());
}

}  // namespace engine
