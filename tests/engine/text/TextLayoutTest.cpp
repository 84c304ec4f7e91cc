/*
 * Checks how TextLayout breaks, measures and aligns text, without labels or a scene. BoxFont gives
 * letters fixed sizes, so each expected number can be worked out by hand. layOut() builds a layout
 * from a text and a style, and lines() turns its letters back into one string per line.
 */
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

#include "engine/text/BoxFont.h"

using namespace engine;

namespace {

// Letters are 10 wide, wide characters 20, lines 20 high.
TextLayout layOut(const std::u32string& text, const TextStyle& style) {
    // Static, so that the glyphs to which the letters point outlive this call; lines() reads them
    // from the returned layout.
    static const RefPtr<BoxFont> font = adopt(new BoxFont(20));
    TextLayout layout;
    layout.build(text, *font, style);
    return layout;
}

std::vector<std::u32string> lines(const std::u32string& text, float width, bool anywhere) {
    TextStyle style;
    style.maxLineWidth = width;
    style.breakAnywhere = anywhere;
    const TextLayout layout = layOut(text, style);
    std::vector<std::u32string> result;
    std::size_t letter = 0;
    for (const auto& line : layout.getLines()) {
        result.emplace_back();
        // line.end is the index behind the line's last letter, and letter runs on from line to
        // line. Line feeds are not among the letters, so an empty line adds nothing.
        for (; letter < line.end; ++letter)
            result.back().push_back(layout.getLetters()[letter].glyph->letter);
    }
    return result;
}

}  // namespace

TEST(TextLayout, BreaksLines) {
    using Lines = std::vector<std::u32string>;
    EXPECT_EQ(lines(U"", 50, false), Lines{});
    EXPECT_EQ(lines(U"one two", 0, false), Lines{U"one two"});
    EXPECT_EQ(lines(U"one two", 50, false), (Lines{U"one ", U"two"}));
    // The space at a break may hang over the edge: "one " is 40 wide but fits into 30.
    EXPECT_EQ(lines(U"one two", 30, false), (Lines{U"one ", U"two"}));
    EXPECT_EQ(lines(U"one two", 50, true), (Lines{U"one ", U"two"}));
    // The word starts a line of its own and is then cut after five letters, 50 wide.
    EXPECT_EQ(lines(U"a longword x", 50, true), (Lines{U"a ", U"longw", U"ord x"}));
    // Without breakAnywhere a word too long for the line stays whole and sticks out.
    EXPECT_EQ(lines(U"longword x", 30, false), (Lines{U"longword ", U"x"}));
    EXPECT_EQ(lines(U"武林大会", 50, false), (Lines{U"武林", U"大会"}));
    // Three wide characters would fit into 60, but the full stop must not begin a line, so it
    // takes the character before it along.
    EXPECT_EQ(lines(U"武林大。", 60, false), (Lines{U"武林", U"大。"}));
    EXPECT_EQ(lines(U"ab武林", 45, false), (Lines{U"ab武", U"林"}));
    // A line takes at least one letter, however narrow it is.
    EXPECT_EQ(lines(U"abc", 1, true), (Lines{U"a", U"b", U"c"}));
    EXPECT_EQ(lines(U"a\n\nb", 50, false), (Lines{U"a", U"", U"b"}));
}

TEST(TextLayout, MeasuresWithoutTheLastKerningAndTheSpaceAtABreak) {
    TextStyle style;
    style.kerning = 3;
    // Three letters and the two gaps between them: 30 + 2 * 3.
    EXPECT_EQ(layOut(U"abc", style).getSize(), Size(36, 20));
    EXPECT_EQ(layOut(U"abc", style).getEnd(), Vec2(36, 0));
    EXPECT_EQ(layOut(U" ", style).getSize(), Size(10, 20));
    EXPECT_EQ(layOut(U"", style).getSize(), Size());
    style.maxLineWidth = 60;
    // The space at the break is not measured, so both lines are 36 wide; a space standing alone
    // counts its 10.
    EXPECT_EQ(layOut(U"abc def", style).getSize(), Size(36, 40));
    style.lineHeight = 30;
    EXPECT_EQ(layOut(U"abc def", style).getSize(), Size(36, 60));
}

TEST(TextLayout, AlignsInItsArea) {
    TextStyle style;
    style.dimensions = Size(100, 70);
    style.horizontal = TextAlign::end;
    style.vertical = TextAlign::center;
    const TextLayout layout = layOut(U"ab\nc", style);
    EXPECT_EQ(layout.getSize(), Size(100, 70));
    // Two lines take 40 of 70, which leaves 15 above and below: the first line ends at 70 - 15 -
    // 20 = 35. At the right edge "ab" begins at 100 - 20.
    EXPECT_EQ(layout.getLetters()[0].pen, Vec2(80, 35));
    EXPECT_EQ(layout.getLetters()[2].pen, Vec2(90, 15));
    EXPECT_EQ(layout.getLineBottom(1), 15);
}
