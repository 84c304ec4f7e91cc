#pragma once

#include <string>
#include <unordered_map>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"

namespace engine {

// One letter's measures, from the pen on the base line, y up.
struct Glyph {
    char32_t letter = 0;
    float advance = 0;
    Rect box;  // what is visible of it; without area for a space
};

// How a letter is drawn. Without a texture its box is filled.
struct GlyphPicture {
    RefPtr<Texture> texture;
    Rect box;
    Vec2 uvTopLeft, uvBottomRight;
};

// The letters of one font in one size, shared by all labels that use it. Measuring draws nothing.
class Font : public Ref {
public:
    float getLineHeight() const { return m_lineHeight; }
    // Height of the line's top above its base line.
    float getAscent() const { return m_ascent; }
    // Stays where it is as long as the font lives.
    const Glyph& getGlyph(char32_t letter);
    // The letter itself, or with an outline width the border behind it.
    virtual GlyphPicture getPicture(const Glyph& glyph, int outline) = 0;

protected:
    virtual Glyph measure(char32_t letter) = 0;

    float m_lineHeight = 0;
    float m_ascent = 0;

private:
    std::unordered_map<char32_t, Glyph> m_glyphs;
};

}  // namespace engine
