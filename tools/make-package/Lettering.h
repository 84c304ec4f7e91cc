#pragma once

#include <memory>
#include <string>

#include "Canvas.h"

struct FT_FaceRec_;
struct FT_LibraryRec_;

// Writes texts of one font, with a dark seam that keeps them readable on any ground.
class Lettering {
public:
    explicit Lettering(const std::string& fontFile);
    ~Lettering();

    float width(const std::u32string& text, float size);
    // Centred on the point.
    void write(Canvas& canvas, const std::u32string& text, float size, float x, float y, const Colour& ink,
               const Colour& seam);

private:
    void setSize(float size);
    void stamp(Canvas& canvas, char32_t letter, float x, float baseLine, const Colour& colour);

    FT_LibraryRec_* m_library = nullptr;
    FT_FaceRec_* m_face = nullptr;
};
