/*
 * Reads a text list of letters and answers their measures and their places in one texture. `load`
 * fills the table through `read` and returns null after reporting a failure; `measure` and
 * `getPicture` then only look letters up.
 */
#include "engine/text/BitmapFont.h"

#include <sstream>

#include "engine/base/Missing.h"
#include "engine/io/FileUtils.h"
#include "engine/render/TextureCache.h"

namespace engine {

RefPtr<BitmapFont> BitmapFont::load(const std::string& file, const Vec2& imageOffset) {
    RefPtr<BitmapFont> font = adopt(new BitmapFont);
    font->m_imageOffset = imageOffset;
    if (font->read(FileUtils::instance().readFile(file))) return font;
    reportMissing("No readable bitmap font: " + file);
    return nullptr;
}

bool BitmapFont::read(const std::string& list) {
    std::istringstream lines(list);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream fields(line);
        std::string key;
        if (!(fields >> key)) continue;
        if (key == "picture") {
            std::string picture;
            std::getline(fields >> std::ws, picture);
            if (!picture.empty() && picture.back() == '\r') picture.pop_back();
            m_texture = TextureCache::instance().addImage(picture);
        } else if (key == "line") {
            // Must come before the letters, whose boxes are computed from this height.
            if (!(fields >> m_lineHeight)) return false;
            m_ascent = m_lineHeight;
        } else {
            float x, y, width, height, dx, dy, advance;
            // One incomplete letter line rejects the whole font; blank lines are skipped.
            if (!(fields >> x >> y >> width >> height >> dx >> dy >> advance)) return false;
            const char32_t letter = static_cast<char32_t>(std::strtoul(key.c_str(), nullptr, 10));
            // The list counts down from the line's top, the box up from its bottom: line height
            // 30, dy 4, height 20 gives y = 6.
            m_entries[letter] = {Rect(x, y, width, height),
                                 {letter, advance, Rect(dx, m_lineHeight - dy - height, width, height)}};
        }
    }
    return m_texture && !m_entries.empty();
}

Glyph BitmapFont::measure(char32_t letter) {
    const auto found = m_entries.find(letter);
    // An unknown letter takes no room.
    return found == m_entries.end() ? Glyph{letter, 0, Rect()} : found->second.glyph;
}

GlyphPicture BitmapFont::getPicture(const Glyph& glyph, int outline) {
    const auto found = m_entries.find(glyph.letter);
    // There are no outlined pictures here, so an outline gets an empty answer.
    if (outline > 0 || found == m_entries.end()) return {};
    const Size size = m_texture->getContentSize();
    const Vec2 from = found->second.source.origin + m_imageOffset;
    const Size& part = found->second.source.size;
    // Corners as fractions of the texture: x 64 and width 32 in 256 give 0.25 and 0.375.
    return {m_texture,
            glyph.box,
            {from.x / size.width, from.y / size.height},
            {(from.x + part.width) / size.width, (from.y + part.height) / size.height}};
}

}  // namespace engine
