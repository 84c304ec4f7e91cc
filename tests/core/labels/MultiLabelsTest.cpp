/*
 * Splits a text at a separator and stacks the pieces in columns, whose layout is read from the
 * positions of the children.
 */
#include "core/labels/MultiLabels.h"

#include "core/labels/OrvantaRichLabel.h"
#include "engine/text/Label.h"
#include "support/FilesTest.h"

namespace Orvanta {
namespace {

// Without a font file, letters of size 20 are boxes 10 wide and 20 high.
class MultiLabelsTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        m_labels = MultiLabels::create(20, Color3B(255, 0, 0), 100, 5);
    }

    std::vector<Vec2> places() const {
        std::vector<Vec2> places;
        for (const auto& line : m_labels->getChildren()) places.push_back(line->getPosition());
        return places;
    }

    RefPtr<MultiLabels> m_labels;
};

TEST_F(MultiLabelsTest, LinesFillOneColumnAfterTheOther) {
    // The empty piece between the two @ makes no line. A line is 20 high with a gap of 5, so the
    // second is at -25; the third begins a new column at x 200.
    m_labels->setString("one@@two@three", 2, 200);
    EXPECT_EQ(places(), (std::vector<Vec2>{{0, 0}, {0, -25}, {200, 0}}));
    EXPECT_EQ(m_labels->getLineNum(), 3);
}

TEST_F(MultiLabelsTest, AWrappedTextTakesSeveralLines) {
    for (const std::string text : {"twelve chars", "[]twelve chars", "[]one\\ntwo"}) {
        // Each first text fills two lines (twelve letters are 120 wide, the limit is 100), so the
        // next is 2 * 25 = 50 lower.
        m_labels->setStrings({text, "next"}, 100, 0);
        EXPECT_EQ(places().back(), Vec2(0, -50)) << text;
    }
}

TEST_F(MultiLabelsTest, LettersHaveItsColor) {
    // The separator is a backslash and an n, not a line break.
    m_labels->setSeparator("\\n");
    m_labels->setString("a\\nb", 9, 0);
    ASSERT_EQ(m_labels->getChildrenCount(), 2u);
    const auto& line = m_labels->getChildren().front();
    const Node* content = line->getChildren().front();
    EXPECT_EQ(content->getChildren().front()->getColor(), Color3B(255, 0, 0));
}

}  // namespace
}  // namespace Orvanta
