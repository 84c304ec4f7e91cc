/*
 * Opens a font from bytes in memory and sets it to the size asked for. FreeType goes on reading
 * those bytes while the face is open, so they must stay unchanged until the destructor has closed
 * it.
 */
#include "engine/text/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include "engine/io/FileUtils.h"

namespace engine {
namespace {

FT_Library library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

}  // namespace

std::shared_ptr<FontFace> FontFace::load(const std::string& file) {
    std::shared_ptr<FontFace> font(new FontFace);
    font->m_bytes = FileUtils::instance().readFile(file);
    const auto* bytes = reinterpret_cast<const FT_Byte*>(font->m_bytes.data());
    if (font->m_bytes.empty() ||
        FT_New_Memory_Face(library(), bytes, static_cast<FT_Long>(font->m_bytes.size()), 0, &font->m_face) ||
        !FT_IS_SCALABLE(font->m_face)) {
        return nullptr;
    }
    return font;
}

FontFace::~FontFace() {
    if (m_face) FT_Done_Face(m_face);
}

bool FontFace::has(char32_t letter) const {
    return FT_Get_Char_Index(m_face, letter) != 0;
}

// All sizes share this one face, so a caller has to ask again before each use.
FT_Face FontFace::at(float size) {
    if (size != m_size) {
        // FreeType counts in 64ths of a point: 12.5 becomes 800.
        FT_Set_Char_Size(m_face, 0, std::max<FT_F26Dot6>(1, std::lround(size * 64)), 72, 72);
        m_size = size;
    }
    return m_face;
}

}  // namespace engine
