/*
 * Builds plain and rich labels through the helper and checks how it shrinks a text to a width,
 * puts a label in the place of a layout's text widget and chooses the font file.
 */
#include "core/labels/TTFLabelHelper.h"

#include "core/labels/OrvantaRichLabel.h"
#include "engine/io/FileUtils.h"
#include "engine/ui/TextWidget.h"
#include "support/FilesTest.h"
#include "support/SourceFolder.h"

namespace Orvanta {
namespace {

// Without a font file, letters of size 20 are boxes 10 wide and 20 high.
using TTFLabelHelperTest = FilesTest;

TEST_F(TTFLabelHelperTest, WideTextsShrinkToTheWidthAndShortOnesAreLargeAgain) {
    const auto check = [](auto* label) {
        // Ten letters are 100 wide, so a limit of 50 gives 0.5, and twenty give 0.25. A short text
        // is not enlarged, and the last one shows that a shrunk label returns to scale 1.
        for (auto [text, scale] : std::vector<std::pair<const char*, float>>{
                 {"abc", 1}, {"abcdefghij", 0.5f}, {"abcdefghijklmnopqrst", 0.25f}, {"ab", 1}}) {
            TTFLabelHelper::setShrinkString(label, text, 50);
            EXPECT_EQ(label->getScale(), scale) << text;
        }
    };
    check(TTFLabelHelper::create("", 20, TextAlign::center, 0));
    // The width of 1000 keeps the longest text, 200, on one line, so that it is scaled and not
    // wrapped.
    check(TTFLabelHelper::createRichLabel("", 20, 1000));
}

TEST_F(TTFLabelHelperTest, ALabelTakesThePlaceOfALayoutsText) {
    const RefPtr<Node> parent = Node::create();
    TextWidget* text = TextWidget::create();
    text->setTextColor(Color4B(255, 0, 0));
    text->setName("count");
    text->setPosition(30, 40);
    text->setAnchorPoint(Vec2(1, 0));
    text->setVisible(false);
    parent->addChild(text);
    Label* label = TTFLabelHelper::convertTextToLabelInCSB(text, 0);
    // The parent holds the label instead of the widget, so text is not read from here on.
    EXPECT_EQ(parent->getChildrenCount(), 1u);
    EXPECT_EQ(parent->getChild<Label>("count"), label);
    EXPECT_EQ(label->getPosition(), Vec2(30, 40));
    EXPECT_EQ(label->getAnchorPoint(), Vec2(1, 0));
    EXPECT_EQ(label->getTextColor(), Color4B(255, 0, 0));
    EXPECT_FALSE(label->isVisible());
    // A node that is a label already comes back as it is, so a second conversion changes nothing.
    EXPECT_EQ(TTFLabelHelper::convertTextToLabelInCSB(label, 0), label);
    EXPECT_EQ(TTFLabelHelper::convertTextToLabelInCSB(nullptr, 0), nullptr);
}

TEST_F(TTFLabelHelperTest, EveryLabelHasTheGamesFontInItsSize) {
    FileUtils::instance().setPackagePath(sourceFolder() + "/package");
    Label* label = TTFLabelHelper::create("a", 20, TextAlign::center, 0, "fonts/fzmmt.ttf");
    // The label gets this file although another was asked for.
    EXPECT_EQ(label->getFontConfig().file, "fonts/wqy-microhei.ttc");
    TTFLabelHelper::setFontSizeOfLabel(label, 30);
    EXPECT_EQ(label->getFontConfig().size, 30);
}

}  // namespace
}  // namespace Orvanta
