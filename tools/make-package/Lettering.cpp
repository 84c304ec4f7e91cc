/*
 * Text goes through FreeType: letters are loaded one at a time into the face's single glyph slot,
 * and their grey bitmaps are blended onto a canvas. Measuring comes first, since the width centres
 * the text and also leaves the face at the size that stamping relies on. The slot is shared state:
 * a pen step reads the advance of the letter stamped just before.
 */
#include "Lettering.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <cmath>
#include <stdexcept>

Lettering::Lettering(const std::string& fontFile) {
    FT_Init_FreeType(&m_library);
    if (FT_New_Face(m_library, fontFile.c_str(), 0, &m_face))
        throw std::runtime_error(fontFile + ": no readable font");
}

Lettering::~Lettering() {
    // The face goes first, because closing the library frees its faces as well.
    FT_Done_Face(m_face);
    FT_Done_FreeType(m_library);
}

void Lettering::setSize(float size) {
    // FreeType wants 26.6 fixed point, and at 72 dots per inch a point is one pixel: 12.5 becomes
    // 800.
    FT_Set_Char_Size(m_face, 0, FT_F26Dot6(size * 64), 72, 72);
}

float Lettering::width(const std::u32string& text, float size) {
    setSize(size);
    float width = 0;
    for (const char32_t letter : text)
        if (!FT_Load_Char(m_face, letter, FT_LOAD_DEFAULT)) width += float(m_face->glyph->advance.x) / 64;
    return width;
}

void Lettering::write(Canvas& canvas, const std::u32string& text, float size, float x, float y,
                      const Colour& ink, const Colour& seam) {
    const float left = x - width(text, size) / 2, baseLine = y + size * 0.36f;
    // Size 36 gives a reach of 2 and 14 copies around the circle; small text keeps at least 1 and
    // 8.
    const float reach = std::max(1.0f, size / 18);
    const auto writeAt = [&](float dx, float dy, const Colour& colour) {
        float pen = left + dx;
        for (const char32_t letter : text) {
            stamp(canvas, letter, pen, baseLine + dy, colour);
            pen += float(m_face->glyph->advance.x) / 64;
        }
    };
    const int steps = std::max(8, int(7 * reach));  // a wide seam shows corners otherwise
    for (int step = 0; step < steps; ++step) {
        const float angle = 6.2832f * float(step) / float(steps);
        writeAt(std::round(reach * std::cos(angle)), std::round(reach * std::sin(angle)), seam);
    }
    writeAt(0, 0, ink);
}

void Lettering::stamp(Canvas& canvas, char32_t letter, float x, float baseLine, const Colour& colour) {
    if (FT_Load_Char(m_face, letter, FT_LOAD_RENDER)) return;
    const FT_GlyphSlot glyph = m_face->glyph;
    const int left = int(std::lround(x)) + glyph->bitmap_left,
              top = int(std::lround(baseLine)) - glyph->bitmap_top;
    for (int row = 0; row < int(glyph->bitmap.rows); ++row)
        for (int column = 0; column < int(glyph->bitmap.width); ++column)
            canvas.blend(left + column, top + row,
                         colour.faded(float(glyph->bitmap.buffer[row * glyph->bitmap.pitch + column]) / 255));
}
