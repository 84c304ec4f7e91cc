/*
 * Checks how a text with tags in square brackets becomes a row of parts: letters, pictures and
 * figures. Tags open segments that carry a colour, size, link or underline; the parts are then
 * wrapped at the maximum width and placed in lines. The label keeps its parts in a single child,
 * which the fixture's helpers read, so the tests judge the finished layout and not the parsing.
 * setString and refresh build on settings that the label keeps, such as its default colour.
 */
#include "core/labels/OrvantaRichLabel.h"

#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "engine/armature/Armature.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Image.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

const Color3B kWhite(255, 255, 255), kRed(255, 0, 0), kGreen(0, 255, 0), kBlue(0, 0, 255);

// Without a font file, letters of size 20 are boxes 10 wide and 20 high.
class OrvantaRichLabelTest : public EngineTest {
protected:
    static OrvantaRichLabel* create(const std::string& text, float maxWidth = 1000) {
        return OrvantaRichLabel::create(text, "", 20, maxWidth);
    }

    static const RefVector<Node>& parts(const OrvantaRichLabel* label) {
        return label->getChildren().at(0)->getChildren();
    }

    static std::string shownText(const OrvantaRichLabel* label) {
        std::string text;
        // The cast to a reference throws if a part is no label, so this suits only texts that
        // leave neither pictures nor figures.
        for (const auto& part : parts(label)) text += dynamic_cast<Label&>(*part).getString();
        return text;
    }

    static std::vector<Color3B> colors(const OrvantaRichLabel* label) {
        std::vector<Color3B> colors;
        for (const auto& part : parts(label)) colors.push_back(part->getColor());
        return colors;
    }

    // In the label's space.
    static Rect boxOf(const OrvantaRichLabel* label, int part) {
        Rect box = parts(label).at(part)->getBoundingBox();
        // A part's box is relative to the child that holds the parts, so that child's position is
        // added.
        box.origin += label->getChildren().at(0)->getPosition();
        return box;
    }

    static void writePicture(const std::string& file, int width, int height) {
        Image picture;
        // Opaque white, at four bytes a pixel.
        picture.setPixels(width, height, std::vector<unsigned char>(width * height * 4, 255));
        picture.saveToFile(file);
    }
};

TEST_F(OrvantaRichLabelTest, TagsOpenSegments) {
    // Once a text has an opening tag, what stands before it or after a closing tag is dropped. A ]
    // right after a tag shows as [, which lets a text contain brackets: "[]]picture=x.png]" shows
    // "[picture=x.png]". An unfinished tag cuts off the rest, but a text in which no tag opens
    // shows whole, even with "[/closing]" or "half[open".
    for (auto [text, expected] :
         std::vector<std::pair<const char*, const char*>>{{"[fontColor=255#0#0]red[/fontColor]lost", "red"},
                                                          {"lost[]kept", "kept"},
                                                          {"[]a[fontSize=30]b[]c", "abc"},
                                                          {"[fontColor=65#44#34]]name]", "[name]"},
                                                          {"[]by []]picture=x.png]", "by [picture=x.png]"},
                                                          {"[]文字é", "文字é"},
                                                          {"[]open[end", "open"},
                                                          {"no tag", "no tag"},
                                                          {"[/closing]only", "[/closing]only"},
                                                          {"half[open", "half[open"}})
        EXPECT_EQ(shownText(create(text)), expected) << text;
}

TEST_F(OrvantaRichLabelTest, ColoursHoldForTheirSegmentOrForTheRest) {
    // A colour of two numbers counts as none, so c has the default white.
    OrvantaRichLabel* label = create("[fontColor=255#0#0]a[]b[fontColor=1#2]c");
    EXPECT_EQ(colors(label), (std::vector{kRed, kWhite, kWhite}));
    // F_fontColor overrides the colours of later segments, so b is green despite its red tag.
    // D_fontColor ends that and sets a new default.
    label->setString("[F_fontColor=0#255#0]a[fontColor=255#0#0]b[D_fontColor=0#0#255][]c");
    EXPECT_EQ(colors(label), (std::vector{kGreen, kGreen, kBlue}));
    label->setString("[]a[fontColor=255#0#0]b");
    // The blue default outlives the text that set it.
    EXPECT_EQ(colors(label), (std::vector{kBlue, kRed}));
    // With true, the default colour covers the segments' own. They are not lost: the plain refresh
    // below brings the red back.
    label->refresh(true);
    EXPECT_EQ(colors(label), (std::vector{kBlue, kBlue}));
    label->setDefaultFontColor(kGreen);
    label->refresh();
    EXPECT_EQ(colors(label), (std::vector{kGreen, kRed}));
}

TEST_F(OrvantaRichLabelTest, LettersWrapAtTheWidth) {
    struct Case {
        const char* text;
        float maxWidth;
        Size size;
    };
    // A width of 0 sets no limit, while 5, less than a letter, still puts one letter on each of
    // six lines. A line break, a backslash with n and /n all end a line, and an empty line keeps
    // its height of 20. The largest letters set a line's height: two of 10 and two of 20 are 60
    // wide and 40 high.
    for (const Case& c : std::vector<Case>{{"[]abcdef", 40, {40, 40}},
                                           {"[]abcdef", 0, {60, 20}},
                                           {"[]ab cd", 40, {40, 40}},
                                           {"[]abcdef", 5, {10, 120}},
                                           {"[]ab\ncd", 100, {20, 40}},
                                           {"[]ab\\ncd/nef", 100, {20, 60}},
                                           {"[]ab\n\ncd", 100, {20, 60}},
                                           {"[]ab[fontSize=40]cd", 100, {60, 40}},
                                           {"[fontSize=40]ab[]cd", 100, {60, 40}},
                                           {"ab/ncd", 100, {20, 40}}})
        EXPECT_EQ(create(c.text, c.maxWidth)->getContentSize(), c.size) << c.text;

    const OrvantaRichLabel* label = create("[]abcde", 40);
    // y counts from the bottom: d closes the first line at y 20, and e begins the second at y 0.
    EXPECT_EQ(boxOf(label, 3), Rect(30, 20, 10, 20));
    EXPECT_EQ(boxOf(label, 4), Rect(0, 0, 10, 20));
}

TEST_F(OrvantaRichLabelTest, NoLineOfChineseBeginsWithAClosingMark) {
    // Two letters of 20 fill the 40, so the full stop would begin the second line; the letter
    // before it goes down with it.
    EXPECT_EQ(boxOf(create("[]大会。", 40), 1), Rect(0, 0, 20, 20));
}

TEST_F(OrvantaRichLabelTest, EnglishWordsStayWhole) {
    LocaleManager::getInstance()->setLanguage(LocaleManager::Language::english);
    // A word runs on across tags: "bcd!" is 40 wide, has no room after "a " within 50 and moves
    // down whole. In a tagged text the space after bcd counts, 30 + 10 = 40, but one without room,
    // as after abcd, adds neither width nor a line. The same words without a tag are 30 wide.
    for (const auto& [text, maxWidth, size] : {std::tuple("[]a bcd efg", 40, Size(40, 60)),
                                               {"[]a b[fontColor=1#2#3]cd[]!", 50, {40, 40}},
                                               {"[]abcd efgh", 40, {40, 40}},
                                               {"[]ab cd", 40, {30, 40}},
                                               {"a bcd efg", 40, {30, 60}}})
        EXPECT_EQ(create(text, maxWidth)->getContentSize(), size) << text;
    // The manager is shared by the whole process, so the language is set back for the tests that
    // follow.
    LocaleManager::getInstance()->setLanguage(LocaleManager::Language::chinese);
}

TEST_F(OrvantaRichLabelTest, PicturesStandAmongTheLetters) {
    writePicture("small.png", 30, 30);
    writePicture("tall.png", 50, 80);
    OrvantaRichLabel* label = create("[]a[picture=small.png pos=5,0][]b");
    EXPECT_EQ(boxOf(label, 0), Rect(0, 5, 10, 20));
    EXPECT_EQ(boxOf(label, 1), Rect(15, 0, 30, 30));
    EXPECT_EQ(boxOf(label, 2), Rect(45, 5, 10, 20));
    EXPECT_EQ(label->getContentSize(), Size(55, 30));

    label->setAlignmentV(TextAlign::end);
    label->refresh();
    // Letters now stand at the foot of the line instead of its middle.
    EXPECT_EQ(boxOf(label, 0), Rect(0, 0, 10, 20));

    // One taller than two letters is scaled down.
    label->setString("[picture=tall.png]");
    // The limit is 2 * 20 = 40, half of 80, and the width is halved too, from 50 to 25.
    EXPECT_EQ(label->getContentSize(), Size(25, 40));
    label->setString("[picture=tall.png scale_h=16]");
    // scale_h names the height, and the width keeps the proportion: 50 * 16 / 80 = 10.
    EXPECT_EQ(boxOf(label, 0).size, Size(10, 16));
    label->setString("[]abc[picture=small.png xpos=100]");
    // xpos is a place within the line, not a distance from the letters, which end at 30.
    EXPECT_EQ(boxOf(label, 3).origin.x, 100);
    label->setString("[picture=missing.png][]a");
    // A picture without a file leaves no part, and the text goes on.
    EXPECT_EQ(shownText(label), "a");
}

TEST_F(OrvantaRichLabelTest, FiguresPlayAmongTheLetters) {
    FileUtils::instance().writeFile("coin.ExportJson", R"(<armatures><armature name="Coin"><bone name="a"/>
        <move name="turn" frames="10" loop="1"/></armature></armatures>)");
    OrvantaRichLabel* label =
        create("[armatureFile=coin.ExportJson armatureName=Coin actName=turn]ignored[]a");
    // The words behind the figure's tag make no parts, so only the figure and the a are left.
    ASSERT_EQ(parts(label).size(), 2u);
    auto* coin = dynamic_cast<Armature*>(parts(label).at(0));
    ASSERT_TRUE(coin);
    EXPECT_TRUE(coin->getAnimation()->isPlaying());
}

TEST_F(OrvantaRichLabelTest, TapsOnLinksReportTheirTag) {
    std::vector<std::string> tags;
    Scene* scene = runScene();
    OrvantaRichLabel* label = create("[]ab[click=shop]cd[]e[clickstart=hero][]fg[clickend=1]h");
    label->setAnchorPoint(Vec2(0, 0));
    label->setClickCallback([&](const std::string& tag) { tags.push_back(tag); });
    scene->addChild(label);
    // Letters are 10 wide from x 0, so 25 and 35 meet c and d, 55 and 65 meet f and g. click holds
    // for its own segment, clickstart across segments until clickend.
    for (const float x : {5, 25, 35, 45, 55, 65, 75}) tap(x, 10);
    EXPECT_EQ(tags, (std::vector<std::string>{"shop", "shop", "hero", "hero"}));

    press(25, 10);
    move(90, 10);
    move(25, 70);
    // The finger went down on the link but lifts at y 70, above a label 20 high, so no tag is
    // added.
    release(25, 70);
    EXPECT_EQ(tags.size(), 4u);

    // The regions follow the text, and the call may take the label away.
    label->setClickCallback([&](const std::string& tag) {
        tags.push_back(tag);
        label->removeFromParent();
    });
    label->setString("[click=gone]x");
    // This met the shop link of the old text; the new one is only 10 wide.
    tap(25, 10);
    tap(5, 10);
    EXPECT_EQ(tags.back(), "gone");
    EXPECT_EQ(tags.size(), 5u);
}

TEST_F(OrvantaRichLabelTest, ANewTextKeepsTheDrawingOrder) {
    OrvantaRichLabel* label = create("[]a");
    label->setAllGlobalZOrder(1000);
    // The order was given to the old text's letter. The new letter has to get it too, and so does
    // its underline, which is a child of the letter.
    label->setString("[underlineColor=255#0#0]b");
    const Node* letter = parts(label).at(0);
    EXPECT_EQ(letter->getGlobalZOrder(), 1000);
    ASSERT_EQ(letter->getChildrenCount(), 1u);
    EXPECT_EQ(letter->getChildren().at(0)->getGlobalZOrder(), 1000);
    EXPECT_EQ(letter->getChildren().at(0)->getColor(), kRed);
}

TEST_F(OrvantaRichLabelTest, WhatAPlayerWroteShowsAsItIs) {
    // Without the call, "a[]b" would lose its a, as "lost[]kept" does above.
    for (const char* text : {"]a[b", "a[]b", "[fontSize=90]x", "[[/]"})
        EXPECT_EQ(shownText(create(withoutMarkup(text))), text);
}

TEST_F(OrvantaRichLabelTest, AnUnderlineLiesAtTheLowestLetterOfItsRun) {
    const OrvantaRichLabel* label =
        OrvantaRichLabel::create("[underlineColor=255#0#0]ao", "fonts/fzmmt.ttf", 40, 1000);
    const auto& first = dynamic_cast<Label&>(*parts(label).at(0));
    const float lowest =
        std::min(first.getLineBottom(0), dynamic_cast<Label&>(*parts(label).at(1)).getLineBottom(0));
    ASSERT_GT(lowest, 0);
    // Both letters share one underline, which hangs on the first and takes the lower of their two
    // bottoms.
    EXPECT_EQ(first.getChildren().at(0)->getPositionY(), lowest);
}

}  // namespace
}  // namespace Orvanta
