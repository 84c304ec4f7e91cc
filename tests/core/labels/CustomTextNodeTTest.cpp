/*
 * Writes a layout of one text element for each case, loads it through the registered readers and
 * checks the label that comes out. The element's own attributes and the description in its custom
 * attribute both shape the label. SetUp registers the readers and the localised text before a test
 * loads its first layout.
 */
#include "core/labels/CustomTextNodeT.h"

#include "app/start/registReaders.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/text/Label.h"
#include "support/FilesTest.h"

namespace Orvanta {
namespace {

// Without a font file, letters of size 20 are boxes 10 wide and 20 high.
class CustomTextNodeTTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        registReaders();
        LocaleManager::getInstance()->setNwStringMap("id_hello", "Hello");
    }

    // A text element with these attributes and this description.
    template <class T>
    T* load(const std::string& className, const std::string& attributes, const std::string& description) {
        // The description stands in single quotes because it holds double quotes itself.
        put("text.csb", "<layout><text class=\"" + className + "\" " + attributes + " custom='" +
                            description + "'/></layout>");
        // Each load writes to the same file name, so an earlier layout must not answer for the new
        // one.
        layout_loader::clearCache();
        return dynamic_cast<T*>(layout_loader::load("text.csb"));
    }
    Label* loadLabel(const std::string& attributes, const std::string& description) {
        return load<Label>("$OV_Label", attributes, description);
    }
};

TEST_F(CustomTextNodeTTest, ALabelIsLocalisedAndLooksAsDescribed) {
    Label* label = loadLabel(R"(name="title" fontSize="24" pos="3,4" size="100,30" halign="2")",
                             R"(text="id_hello" font_color="255#255#0" font_name="any" ha="middle")");
    ASSERT_TRUE(label);
    EXPECT_EQ(label->getString(), "Hello");
    EXPECT_EQ(label->getName(), "title");
    EXPECT_EQ(label->getPosition(), Vec2(3, 4));
    EXPECT_EQ(label->getTextColor(), Color4B(255, 255, 0));
    // halign 2 of the element wins over ha middle of the description.
    EXPECT_EQ(label->getHorizontalAlignment(), TextAlign::end);
    // With neither lh nor max_width, the line is one and a half times the font size: 24 * 1.5 =
    // 36.
    EXPECT_EQ(label->getLineHeight(), 36);
    // Five letters, each half the font size wide, give 5 * 12 = 60; the element's own size of 100
    // by 30 does not hold.
    EXPECT_EQ(label->getContentSize(), Size(60, 36));
    EXPECT_EQ(label->getFontConfig().outline, 2);
}

TEST_F(CustomTextNodeTTest, DescriptionsSetWhatTheyName) {
    EXPECT_EQ(loadLabel("", R"(text="a" outline_size="0")")->getFontConfig().outline, 0);
    EXPECT_EQ(loadLabel("", R"(text="a" max_width="300" lh="40")")->getLineHeight(), 40);
    // With max_width but no lh, the line height is the bare font size.
    EXPECT_EQ(loadLabel(R"(fontSize="20")", R"(text="a" max_width="300")")->getLineHeight(), 20);
    EXPECT_EQ(loadLabel("", R"(text="a" ha="right" va="top")")->getVerticalAlignment(), TextAlign::start);
    // Three or four numbers make a colour. One with a gap, or an empty one, leaves the default,
    // and 256 becomes 0.
    for (auto [color, expected] : std::vector<std::pair<const char*, Color4B>>{{"255#0#0", {255, 0, 0}},
                                                                               {"0#0#0#128", {0, 0, 0, 128}},
                                                                               {"1##2", {}},
                                                                               {"", {}},
                                                                               {"256#1#2", {0, 1, 2}}})
        EXPECT_EQ(loadLabel("", "text=\"a\" font_color=\"" + std::string(color) + '"')->getTextColor(),
                  expected)
            << color;
    // The closing quote is missing, so the text is not taken.
    EXPECT_EQ(loadLabel(R"(fontSize="20")", R"(text="a)")->getString(), "");
    EXPECT_EQ(loadLabel(R"(size="100,30")", "")->getContentSize(), Size(100, 30));
}

TEST_F(CustomTextNodeTTest, ALaterTextFitsIntoTheArea) {
    Label* label = loadLabel(R"(fontSize="20")", R"(text="a text wider than that" area_size="100,40")");
    // The first text has 22 letters and would be 220 wide in an area of 100, yet it is not scaled;
    // only setString fits a text.
    EXPECT_EQ(label->getScale(), 1);
    label->setString("abcdefghijklmnopqrst");
    // Twenty letters are 200 wide, so the scale is 100 / 200 = 0.5.
    EXPECT_EQ(label->getScale(), 0.5f);
    label->setString("short");
    EXPECT_EQ(label->getScale(), 1);
}

TEST_F(CustomTextNodeTTest, ARichTextWrapsOnlyWhereItsWidthIsNamed) {
    const std::string text = R"(text="[]abcdefghij" )";
    auto* label = load<OrvantaRichLabel>("$OV_RichLabel", R"(fontSize="20")", text);
    ASSERT_TRUE(label);
    EXPECT_EQ(label->getContentSize(), Size(100, 20));
    label = load<OrvantaRichLabel>("$OV_RichLabel", R"(fontSize="20")", text + R"(max_width="50")");
    // Ten letters at a width of 50 make two lines of five.
    EXPECT_EQ(label->getContentSize(), Size(50, 40));
}

}  // namespace
}  // namespace Orvanta
