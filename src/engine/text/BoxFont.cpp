/*
 * Computes letters as plain rectangles from the size alone, so text can be laid out without any
 * font file.
 */
#include "engine/text/BoxFont.h"

#include "engine/base/Unicode.h"

namespace engine {

BoxFont::BoxFont(float size) {
    m_lineHeight = m_ascent = size;
}

Glyph BoxFont::measure(char32_t letter) {
    const float width = isWide(letter) ? m_lineHeight : m_lineHeight / 2;
    // A tenth stays free as a gap: at size 20 a narrow letter advances 10 and shows 9 by 18.
    return {letter, width, letter == U' ' ? Rect() : Rect(0, 0, width * 0.9f, m_lineHeight * 0.9f)};
}

GlyphPicture BoxFont::getPicture(const Glyph& glyph, int outline) {
    const float border = static_cast<float>(outline);
    const auto& [origin, size] = glyph.box;
    return {nullptr,
            {origin.x - border, origin.y - border, size.width + 2 * border, size.height + 2 * border},
            {},
            {}};
}

}  // namespace engine
