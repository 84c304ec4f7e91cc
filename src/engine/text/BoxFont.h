#pragma once

#include "engine/text/Font.h"

namespace engine {

// Stands in where there is no font: boxes half as wide as high, wide characters square.
class BoxFont : public Font {
public:
    explicit BoxFont(float size);
    GlyphPicture getPicture(const Glyph& glyph, int outline) override;

protected:
    Glyph measure(char32_t letter) override;
};

}  // namespace engine
