/*
 * Measures a letter on its first request and keeps it; growth of the map moves no element.
 */
#include "engine/text/Font.h"

namespace engine {

const Glyph& Font::getGlyph(char32_t letter) {
    const auto found = m_glyphs.find(letter);
    return found != m_glyphs.end() ? found->second : m_glyphs.emplace(letter, measure(letter)).first->second;
}

}  // namespace engine
