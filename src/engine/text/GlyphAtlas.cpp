/*
 * Packs the coverage of letters into square pages, in rows from the top left, and answers with the
 * texture and the letter's corners as fractions of it. Only the last page is being filled. When
 * the last allowed page is full, all are dropped and the generation goes up, so whoever keeps
 * places must compare it and add the letters again.
 */
#include "engine/text/GlyphAtlas.h"

#include "engine/render/Image.h"

namespace engine {
namespace {

constexpr int kPageSize = 1024;
constexpr std::size_t kMostPages = 8;
constexpr int kGap = 1;  // keeps smoothed edges apart

// White, so that a smoothed edge never darkens.
std::shared_ptr<const Image> makeImage(int width, int height, const unsigned char* coverage, int pitch) {
    auto image = std::make_shared<Image>();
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
        const auto letter = makeImage(width, height, coverage, pitch);
        return {Texture::create(*letter, [letter] { return letter; }), {0, 0}, {1, 1}};
    }
    // With m_x at 1000, a letter 30 wide would end at 1030, so it opens a row below the tallest
    // letter of this one.
    if (m_x + width > kPageSize) {
        m_y += m_rowHeight + kGap;
        m_x = m_rowHeight = 0;
    }
    if (m_pages.empty() || m_y + height > kPageSize) {
        if (m_pages.size() == kMostPages) clear();
        beginPage();
    }
    // The copy in memory must match the texture, because the page is redrawn from it.
    for (int row = 0; row < height; ++row)
        std::copy_n(coverage + row * pitch, width, &(*m_coverage)[(m_y + row) * kPageSize + m_x]);
    m_pages.back()->update(m_x, m_y, *makeImage(width, height, coverage, pitch));
    const Vec2 corner(static_cast<float>(m_x), static_cast<float>(m_y));
    m_x += width + kGap;
    m_rowHeight = std::max(m_rowHeight, height);
    return {m_pages.back(), corner / kPageSize,
            (corner + Vec2(static_cast<float>(width), static_cast<float>(height))) / kPageSize};
}

void GlyphAtlas::beginPage() {
    m_coverage = std::make_shared<std::vector<unsigned char>>(kPageSize * kPageSize);
    // Holding the pointer keeps this page's coverage alive after m_coverage has moved on to the
    // next page.
    const auto draw = [coverage = m_coverage] {
        return makeImage(kPageSize, kPageSize, coverage->data(), kPageSize);
    };
    m_pages.push_back(Texture::create(*draw(), draw));
    m_x = m_y = m_rowHeight = 0;
}

void GlyphAtlas::clear() {
    // The pen may stay where it is: without pages the next add() begins one and resets it.
    m_pages.clear();
    ++m_generation;
}

}  // namespace engine
