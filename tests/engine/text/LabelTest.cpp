/*
 * Checks Label with its three kinds of font: system fonts, bitmap fonts and font files. Most
 * expected sizes can be worked out by hand, because system text falls back to boxes of fixed size
 * and the bitmap font is written by the test itself. The tests change a label through its setters
 * and read the size straight away, without a step between, so measuring must not wait for a frame.
 */
#include "engine/text/Label.h"

#include "engine/io/FileUtils.h"
#include "engine/render/Image.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

using namespace engine;

// Without a font file, letters of size 20 are boxes 10 wide and 20 high.
class LabelTest : public EngineTest {
protected:
    static Label* label(const std::string& text) { return Label::createWithSystemFont(text, "any", 20); }

    // Digits 8 wide, in lines 12 high; their pictures stand 2 above the line's end.
    static void writeDigits(const std::string& file) {
        Image picture;
        picture.setPixels(80, 12, std::vector<unsigned char>(80 * 12 * 4, 255));
        picture.saveToFile("digits.png");
        std::string list = "picture digits.png\nline 12\n";
        // Digit 3, for example, has the code 51 and gets the line "51 24 0 8 10 0 0 8": it starts
        // at x 24 in the picture and is 8 wide and 10 high.
        for (int digit = 0; digit < 10; ++digit)
            list += std::to_string('0' + digit) + " " + std::to_string(8 * digit) + " 0 8 10 0 0 8\n";
        FileUtils::instance().writeFile(file, list);
    }
};

TEST_F(LabelTest, SizesAreRightAfterEachSetter) {
    Label* text = label("abc");
    EXPECT_EQ(text->getContentSize(), Size(30, 20));
    text->setString("ab\ncd");
    EXPECT_EQ(text->getContentSize(), Size(20, 40));
    text->setLineHeight(30);
    text->setAdditionalKerning(-2);
    // Kerning counts between letters, not after the last: 10 - 2 + 10 = 18. Two lines of 30 make
    // 60.
    EXPECT_EQ(text->getContentSize(), Size(18, 60));
    text->enableOutline(Color4B(0, 0, 0), 3);
    // An outline leaves the measured size alone, so switching it on does not shift a layout.
    EXPECT_EQ(text->getContentSize(), Size(18, 60));
    text->setSystemFontSize(40);
    // Letters are now 20 wide, 20 - 2 + 20 = 38, while the line height stays at the 30 set before.
    EXPECT_EQ(text->getContentSize(), Size(38, 60));
    text->setDimensions(100, 0);
    // The label stands at 0, 0 with its anchor in the middle, so the box reaches half its size to
    // the left and below.
    EXPECT_EQ(text->getBoundingBox(), Rect(-50, -30, 100, 60));
    text->setDimensions(0, 0);
    text->setString("");
    EXPECT_EQ(text->getContentSize(), Size());
    text->setContentSize(Size(100, 30));
    EXPECT_EQ(text->getContentSize(), Size(100, 30));
    text->setString("a");
    // A size set by hand lasts until the next text, which is measured anew: one letter of 20,
    // without kerning.
    EXPECT_EQ(text->getContentSize(), Size(20, 30));
}

TEST_F(LabelTest, TheMachinesOwnFontStandsInForAMissingOne) {
    Label::setSystemFontFile("missing.ttc");
    // As boxes both texts would be 40 wide, so a difference proves that a real font was used.
    EXPECT_LT(label("iiii")->getContentSize().width, label("MMMM")->getContentSize().width);
    Label::setSystemFontFile("");
    EXPECT_EQ(label("iiii")->getContentSize(), label("MMMM")->getContentSize());
}

TEST_F(LabelTest, TextFromElsewhereStaysReadable) {
    EXPECT_EQ(label("ab\r\ncd")->getContentSize(), Size(20, 40));
    // The last two bytes begin a UTF-8 character of three and are cut short. They add no width,
    // and the text before them stays.
    EXPECT_EQ(label("ab\xE6\xAD")->getContentSize(), Size(20, 20));
}

TEST_F(LabelTest, ShrinksIntoItsFitAreaOnEachNewText) {
    Label* text = label("0123456789");
    text->setFitArea(Size(50, 40));
    // Setting the area changes nothing yet; the next setString applies it: 50 / 100 = 0.5. Short
    // text is not enlarged, so "0" returns to 1.
    EXPECT_EQ(text->getScale(), 1);
    text->setString("0123456789");
    EXPECT_EQ(text->getScale(), 0.5f);
    text->setString("0");
    EXPECT_EQ(text->getScale(), 1);
    // This area is lower than one line of 20, and the text then keeps its full scale although it
    // is twice as wide as the area.
    text->setFitArea(Size(50, 10));
    text->setString("0123456789");
    EXPECT_EQ(text->getScale(), 1);
}

TEST_F(LabelTest, BitmapFontsChangeAtRunTime) {
    writeDigits("digits.fnt");
    Label* number = Label::createWithBMFont("digits.fnt", "120");
    EXPECT_EQ(number->getContentSize(), Size(24, 12));
    EXPECT_EQ(number->getLineBottom(0), 2);
    // A failed change keeps the old font and with it the size.
    EXPECT_FALSE(number->setBMFontFile("missing.fnt"));
    EXPECT_EQ(number->getContentSize(), Size(24, 12));

    // Unlike createWithTTF, this gives a label even without its font. It keeps its text and is
    // measured once a font arrives.
    Label* empty = Label::createWithBMFont("missing.fnt", "120");
    EXPECT_EQ(empty->getContentSize(), Size());
    EXPECT_TRUE(empty->setBMFontFile("digits.fnt"));
    EXPECT_EQ(empty->getString(), "120");
    EXPECT_EQ(empty->getContentSize(), Size(24, 12));
}

TEST_F(LabelTest, AFileThatIsNoFontGivesNull) {
    FileUtils::instance().writeFile("text.ttf", "no font");
    EXPECT_EQ(Label::createWithTTF("a", "text.ttf", 20), nullptr);
    EXPECT_EQ(Label::createWithTTF("a", "missing.ttf", 20), nullptr);
}

TEST_F(LabelTest, FontFilesMeasureAndDrawTheirLetters) {
    const std::string file = "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";
    // The font belongs to the machine, so the test is skipped where it is not installed.
    if (!FileUtils::instance().fileExists(file)) GTEST_SKIP() << "no font here";
    Scene* scene = runScene();
    Label* text = Label::createWithTTF("gap", file, 29.38f);
    scene->addChild(text);
    const float width = text->getContentSize().width;
    EXPECT_NEAR(width, 50, 10);
    EXPECT_EQ(text->getPenPosition().x, width);
    // g and p reach below the pen's line, so the bottom of the line must lie lower than the pen.
    EXPECT_LT(text->getLineBottom(0), text->getPenPosition().y);

    FontConfig font = text->getFontConfig();
    font.size *= 2;
    EXPECT_TRUE(text->setFontConfig(font));
    // Letter widths need not double exactly, hence the tolerance of 3.
    EXPECT_NEAR(text->getContentSize().width, 2 * width, 3);
    text->enableOutline(Color4B(0, 0, 0), 2);
    text->setName("text");
    step();
    EXPECT_EQ(director().renderer().lastItems().size(), 2u);  // outline and letters
}
