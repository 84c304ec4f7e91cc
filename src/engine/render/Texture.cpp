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

Texture* Texture::create(const Image& image) {
    auto* texture = new Texture(image.getWidth(), image.getHeight(), false, image.getPixels().data());
    return static_cast<Texture*>(texture->autorelease());
}

Texture* Texture::createTarget(int width, int height) {
    return static_cast<Texture*>((new Texture(width, height, true, nullptr))->autorelease());
}

Texture::Texture(int width, int height, bool renderTarget, const unsigned char* rgba)
    : m_width(width), m_height(height), m_renderTarget(renderTarget) {
    ++Census::textures;
    if (!areDrawn()) return;
    glGenTextures(1, &m_name);
    glBindTexture(GL_TEXTURE_2D, m_name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, rgba);
}

Texture::~Texture() {
    --Census::textures;
    if (m_name) glDeleteTextures(1, &m_name);
}

void Texture::update(int x, int y, const Image& part) {
    if (!m_name || x < 0 || y < 0 || x + part.getWidth() > m_width || y + part.getHeight() > m_height) return;
    glBindTexture(GL_TEXTURE_2D, m_name);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.getWidth(), part.getHeight(), GL_RGBA, GL_UNSIGNED_BYTE,
                    part.getPixels().data());
}

}  // namespace engine
