#pragma once

#include "engine/text/Font.h"

namespace engine {

// Letters cut from one picture, as a list of text lines says:
//   picture FILE
//   line HEIGHT
//   CODE x y w h dx dy advance
// x and y count from the picture's top left, dx and dy from the pen at the top of the line, y down.
class BitmapFont : public Font {
public:
    // Null when the list or its picture is missing or names no letter. The offset shifts all letters in the
    // picture.
    static RefPtr<BitmapFont> load(const std::string& file, const Vec2& imageOffset);
    GlyphPicture getPicture(const Glyph& glyph, int outline) override;

protected:
    Glyph measure(char32_t letter) override;

private:
    struct Entry {
        Rect source;
        Glyph glyph;
    };

    bool read(const std::string& list);

    RefPtr<Texture> m_texture;
    std::unordered_map<char32_t, Entry> m_entries;
    Vec2 m_imageOffset;
};

}  // namespace engine
