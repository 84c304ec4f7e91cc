/*
 * Breaks a text into lines, then moves each letter to its place. breakLines() starts the pen at 0
 * on each line, so place() must follow to work out the whole size and add alignment and base line.
 * A line stores only the index behind its last letter and begins where the line before it ends.
 * Letters point at glyphs owned by the font, which must live as long as they are read.
 */
#include "engine/text/TextLayout.h"

#include "engine/base/Unicode.h"

namespace engine {
namespace {

float shift(TextAlign align, float room) {
    return align == TextAlign::start ? 0 : align == TextAlign::center ? room / 2 : room;
}

bool mayBreakBetween(char32_t before, char32_t after) {
    return !isClosingMark(after) && (before == U' ' || isWide(before) || isWide(after));
}

}  // namespace

void TextLayout::build(const std::u32string& text, Font& font, const TextStyle& style) {
    m_letters.clear();
    m_lines.clear();
    m_size = Size();
    if (!text.empty()) breakLines(text, font, style);
    place(font, style);
}

// A space that no longer fits takes no room, so a new line always begins with a word.
void TextLayout::breakLines(const std::u32string& text, Font& font, const TextStyle& style) {
    const float limit = style.maxLineWidth > 0 ? style.maxLineWidth : style.dimensions.width;
    float pen = 0;
    std::size_t breakLetter = 0, breakAt = 0;  // last place where the present line may end
    for (std::size_t i = 0; i < text.size(); ++i) {
        const std::size_t start = lineStart();
        if (text[i] == U'\n') {
            // The pen already stands behind the last letter's kerning, which does not count as
            // width.
            m_lines.push_back({m_letters.size(), m_letters.size() > start ? pen - style.kerning : 0});
            pen = 0;
            continue;
        }
        const Glyph& glyph = font.getGlyph(text[i]);
        const bool overflows = limit > 0 && pen + glyph.advance > limit;
        // Only a word that is longer than a line is ever cut.
        const bool isCramped = overflows && style.breakAnywhere && breakLetter <= start && text[i] != U' ';
        // The first test also guards text[i - 1]: a line that has letters cannot be at the start
        // of the text.
        if (m_letters.size() > start && (isCramped || mayBreakBetween(text[i - 1], text[i]))) {
            breakLetter = m_letters.size();
            breakAt = i;
        }
        // Goes back to the last break place and reads on from there. With a limit of 50 and
        // letters 10 wide, "abc def" overflows at "e": "d" is taken back, the line ends behind the
        // space with width 30, and "d" is read again at pen 0.
        if (overflows && text[i] != U' ' && breakLetter > start) {
            m_letters.resize(breakLetter);
            m_lines.push_back({breakLetter, widthWithoutEndSpaces()});
            pen = 0;
            i = breakAt - 1;
            continue;
        }
        m_letters.push_back({&glyph, Vec2(pen, 0)});
        if (!overflows || text[i] != U' ') pen += glyph.advance + style.kerning;
    }
    // The last line is closed even when empty, so a text ending in a line feed has one more line.
    m_lines.push_back({m_letters.size(), m_letters.size() > lineStart() ? pen - style.kerning : 0});
}

float TextLayout::widthWithoutEndSpaces() const {
    std::size_t end = m_letters.size();
    while (end > lineStart() && m_letters[end - 1].glyph->letter == U' ') --end;
    return end > lineStart() ? m_letters[end - 1].pen.x + m_letters[end - 1].glyph->advance : 0;
}

void TextLayout::place(const Font& font, const TextStyle& style) {
    const float lineHeight = style.lineHeight > 0 ? style.lineHeight : font.getLineHeight();
    const float textHeight = lineHeight * static_cast<float>(m_lines.size());
    for (const Line& line : m_lines) m_size.width = std::max(m_size.width, line.width);
    m_size.height = textHeight;
    if (style.dimensions.width > 0) m_size.width = style.dimensions.width;
    if (style.dimensions.height > 0) m_size.height = style.dimensions.height;

    // Two lines of 20 centred in a height of 100 leave 60 free, so the first begins at 70.
    float top = m_size.height - shift(style.vertical, m_size.height - textHeight);
    std::size_t letter = 0;
    for (Line& line : m_lines) {
        // Extra line height is split evenly above and below: a font height of 20 in lines of 30
        // moves down by 5.
        line.baseLine = top - (lineHeight - font.getLineHeight()) / 2 - font.getAscent();
        const float left = shift(style.horizontal, m_size.width - line.width);
        for (; letter < line.end; ++letter) m_letters[letter].pen += Vec2(left, line.baseLine);
        top -= lineHeight;
    }
}

Vec2 TextLayout::getEnd() const {
    if (m_letters.empty()) return Vec2();
    return m_letters.back().pen + Vec2(m_letters.back().glyph->advance, 0);
}

float TextLayout::getLineBottom(std::size_t line) const {
    if (line >= m_lines.size()) return 0;
    float bottom = m_lines[line].baseLine;
    bool visible = false;
    for (std::size_t i = line == 0 ? 0 : m_lines[line - 1].end; i < m_lines[line].end; ++i) {
        const Rect& box = m_letters[i].glyph->box;
        if (box.size.height <= 0) continue;
        const float low = m_letters[i].pen.y + box.getMinY();
        // The first visible letter replaces the base line even when it lies higher.
        bottom = visible ? std::min(bottom, low) : low;
        visible = true;
    }
    return bottom;
}

}  // namespace engine
