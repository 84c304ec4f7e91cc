#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/text/Font.h"
#include "engine/text/TextAlign.h"

namespace engine {

struct TextStyle {
    TextAlign horizontal = TextAlign::start;
    TextAlign vertical = TextAlign::start;
    Size dimensions;         // 0 = as large as the text
    float maxLineWidth = 0;  // 0 = the width of `dimensions`, if any
    bool breakAnywhere = false;
    float kerning = 0;
    float lineHeight = 0;  // 0 = the font's
};

// Letters of a text in their places, y up from the lower left corner of the whole.
class TextLayout {
public:
    struct Letter {
        const Glyph* glyph;
        Vec2 pen;  // on the base line
    };
    struct Line {
        std::size_t end;  // index behind the last letter
        float width;
        float baseLine = 0;
    };

    void build(const std::u32string& text, Font& font, const TextStyle& style);

    const std::vector<Letter>& getLetters() const { return m_letters; }
    const std::vector<Line>& getLines() const { return m_lines; }
    const Size& getSize() const { return m_size; }
    // The pen behind the last letter, without its kerning.
    Vec2 getEnd() const;
    // The lowest visible point of a line; its base line when nothing is visible.
    float getLineBottom(std::size_t line) const;

private:
    void breakLines(const std::u32string& text, Font& font, const TextStyle& style);
    float widthWithoutEndSpaces() const;
    void place(const Font& font, const TextStyle& style);
    std::size_t lineStart() const { return m_lines.empty() ? 0 : m_lines.back().end; }

    std::vector<Letter> m_letters;
    std::vector<Line> m_lines;
    Size m_size;
};

}  // namespace engine
