#include "engine/text/GlyphAtlas.h"

#include "engine/render/Image.h"

namespace engine {
namespace {

constexpr int kPageSize = 1024;
constexpr std::size_t kMostPages = 8;
constexpr int kGap = 1;  // keeps smoothed edges apart

// White, so that a smoothed edge never darkens.
RefPtr<Image> whiteImage(int width, int height) {
    RefPtr<Image> image = adopt(new Image);
    std::vector<unsigned char> pixels(static_cast<std::size_t>(width) * height * 4, 255);
    for (std::size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 0;
    image->setPixels(width, height, std::move(pixels));
    return image;
}

RefPtr<Image> letterImage(int width, int height, const unsigned char* coverage, int pitch) {
    RefPtr<Image> image = adopt(new Image);
    std::vector<unsigned char> pixels(static_cast<std::size_t>(width) * height * 4, 255);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            pixels[(static_cast<std::size_t>(y) * width + x) * 4 + 3] = coverage[y * pitch + x];
    image->setPixels(width, height, std::move(pixels));
    return image;
}

}  // namespace

GlyphAtlas& GlyphAtlas::instance() {
    static GlyphAtlas& atlas = *new GlyphAtlas;  // outlives every label
    return atlas;
}

GlyphAtlas::Place GlyphAtlas::add(int width, int height, const unsigned char* coverage, int pitch) {
    if (width > kPageSize || height > kPageSize) {  // a giant letter gets a texture of its own
        return {Texture::create(*letterImage(width, height, coverage, pitch)), {0, 0}, {1, 1}};
    }
    if (m_x + width > kPageSize) {
        m_y += m_rowHeight + kGap;
        m_x = m_rowHeight = 0;
    }
    if (m_pages.empty() || m_y + height > kPageSize) {
        if (m_pages.size() == kMostPages) clear();
        m_pages.push_back(Texture::create(*whiteImage(kPageSize, kPageSize)));
        m_x = m_y = m_rowHeight = 0;
    }
    m_pages.back()->update(m_x, m_y, *letterImage(width, height, coverage, pitch));
    const Vec2 corner(static_cast<float>(m_x), static_cast<float>(m_y));
    m_x += width + kGap;
    m_rowHeight = std::max(m_rowHeight, height);
    return {m_pages.back(), corner / kPageSize,
            (corner + Vec2(static_cast<float>(width), static_cast<float>(height))) / kPageSize};
}

void GlyphAtlas::clear() {
    m_pages.clear();
    ++m_generation;
}

}  // namespace engine
