#pragma once

#include "engine/text/Font.h"

namespace engine {

class FontFace;

// A font file in one size. Letters are drawn when they are first shown.
class VectorFont : public Font {
public:
    VectorFont(std::shared_ptr<FontFace> face, float size);
    GlyphPicture getPicture(const Glyph& glyph, int outline) override;

protected:
    Glyph measure(char32_t letter) override;

private:
    GlyphPicture draw(char32_t letter, int outline);

    std::shared_ptr<FontFace> m_face;
    float m_size;
    std::unordered_map<std::uint64_t, GlyphPicture> m_pictures;  // by letter and outline
    unsigned m_generation = 0;                                   // of the atlas that holds them
};

}  // namespace engine
