/*
 * Measures and draws the letters of one font face with FreeType. Measuring gives advances and
 * boxes without drawing; a picture is drawn on first request, stored in the shared glyph atlas and
 * remembered by letter and outline. The remembered pictures count only for one generation of the
 * atlas, so both sides of a drawing compare generations. The face is asked for its size anew
 * before each load.
 */
#include "engine/text/VectorFont.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include "engine/text/FontFace.h"
#include "engine/text/GlyphAtlas.h"

namespace engine {
namespace {

// Letters keep their shape in every size, and whole advances keep them on whole pixels.
constexpr FT_Int32 kLoad = FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP;

// FreeType gives these lengths in 64ths: 96 becomes 1.5.
float points(FT_Pos value) {
    return static_cast<float>(value) / 64;
}

constexpr int kWidestOutline = 32;  // widths can come from a server's text

// Replaces the glyph by the band around its edge.
void strokeEdge(FT_Library library, FT_Glyph& glyph, int width) {
    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(library, &stroker)) return;
    // The radius is in 64ths too, so a width of 2 is passed as 128.
    FT_Stroker_Set(stroker, std::min(width, kWidestOutline) * 64, FT_STROKER_LINECAP_ROUND,
                   FT_STROKER_LINEJOIN_ROUND, 0);
    // The 1 lets FreeType free the old glyph when it puts the stroked one in its place.
    FT_Glyph_Stroke(&glyph, stroker, 1);
    FT_Stroker_Done(stroker);
}

}  // namespace

VectorFont::VectorFont(std::shared_ptr<FontFace> face, float size) : m_face(std::move(face)), m_size(size) {
    const FT_Size_Metrics& metrics = m_face->at(size)->size->metrics;
    m_ascent = std::ceil(points(metrics.ascender));
    // The descender is negative below the baseline: 12.25 and -3.5 give 13 + 4 = 17.
    m_lineHeight = m_ascent + std::ceil(points(-metrics.descender));
}

Glyph VectorFont::measure(char32_t letter) {
    const FT_Face face = m_face->at(m_size);
    // A letter that can't be loaded takes no room and has an empty box, which TextMesh skips.
    if (FT_Load_Char(face, letter, kLoad)) return {letter, 0, Rect()};
    const FT_Glyph_Metrics& metrics = face->glyph->metrics;
    // The box starts at its lower left corner, relative to the pen: a bearing of 10 and a height
    // of 12 put its bottom at -2.
    return {letter, std::round(points(metrics.horiAdvance)),
            Rect(points(metrics.horiBearingX), points(metrics.horiBearingY - metrics.height),
                 points(metrics.width), points(metrics.height))};
}

GlyphPicture VectorFont::getPicture(const Glyph& glyph, int outline) {
    const GlyphAtlas& atlas = GlyphAtlas::instance();
    if (m_generation != atlas.getGeneration()) m_pictures.clear();
    // The letter fills the upper 32 bits and the outline the lower, so no two pairs share a key.
    const std::uint64_t key = std::uint64_t(glyph.letter) << 32 | static_cast<std::uint32_t>(outline);
    const auto found = m_pictures.find(key);
    if (found != m_pictures.end()) return found->second;
    GlyphPicture picture = draw(glyph.letter, outline);
    if (m_generation != atlas.getGeneration()) {  // drawing may have begun the atlas anew
        m_pictures.clear();
        m_generation = atlas.getGeneration();
    }
    return m_pictures[key] = picture;
}

GlyphPicture VectorFont::draw(char32_t letter, int outline) {
    const FT_Face face = m_face->at(m_size);
    FT_Glyph glyph = nullptr;
    if (FT_Load_Char(face, letter, kLoad) || FT_Get_Glyph(face->glyph, &glyph)) return {};
    if (outline > 0) strokeEdge(face->glyph->library, glyph, outline);
    GlyphPicture picture;
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, 1)) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = drawn->bitmap;
        const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
        // A blank such as a space has no pixels; it keeps the default picture and takes no room in
        // the atlas.
        if (width > 0 && height > 0) {
            const auto place = GlyphAtlas::instance().add(width, height, bitmap.buffer, bitmap.pitch);
            picture = {place.texture,
                       Rect(static_cast<float>(drawn->left), static_cast<float>(drawn->top - height),
                            static_cast<float>(width), static_cast<float>(height)),
                       place.uvTopLeft, place.uvBottomRight};
        }
    }
    // Frees whichever glyph the variable holds by now, the bitmap or, if rendering failed, the
    // outline.
    FT_Done_Glyph(glyph);
    return picture;
}

}  // namespace engine
