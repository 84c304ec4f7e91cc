/*
 * Checks the scale with which a picture covers windows of different shapes, and the saving of a
 * part of a node as a picture file.
 */
#include "core/layout/ScreenHelpers.h"

#include "engine/io/FileUtils.h"
#include "engine/platform/View.h"
#include "engine/render/Image.h"
#include "engine/scene/ColorLayer.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using ScreenHelpersTest = EngineTest;

TEST_F(ScreenHelpersTest, TheScaleCoversAnyWindow) {
    director().setWinSize(Size(1420, 640));
    // The larger ratio to 1136 by 640 counts: 1420 / 1136 = 1.25 here, 800 / 640 = 1.25 below.
    EXPECT_FLOAT_EQ(getScreenScale(), 1.25f);
    director().setWinSize(Size(1136, 800));
    EXPECT_FLOAT_EQ(getScreenScale(), 1.25f);
}

TEST_F(ScreenHelpersTest, APartOfTheNodeBecomesAPicture) {
    director().setView(nullptr);
    director().setWinSize(Size(64, 64));
    director().setView(View::create(View::Kind::headless, "", {}));
    // Red below, blue above.
    const RefPtr<Node> node = ColorLayer::create({255, 0, 0});
    Node* above = ColorLayer::create({0, 0, 255});
    above->setPosition(0, 32);
    node->addChild(above);
    screenShotWithRect(node, Vec2(8, 16), Size(16, 32));

    Image picture;
    ASSERT_TRUE(picture.decode(FileUtils::instance().readFile(getScreenShotFileName())));
    EXPECT_EQ(picture.getWidth(), 16);
    EXPECT_EQ(picture.getHeight(), 32);
    const unsigned char* top = picture.getPixels().data();
    // The part reaches from y 16 to 48, across the border at 32. Rows of the picture run from the
    // top, so the first is blue, and row 30 of 32, at 16 * 4 bytes a row, is red.
    const unsigned char* bottom = top + 30 * 16 * 4;
    EXPECT_GT(top[2], 200);
    EXPECT_LT(top[0], 50);
    EXPECT_GT(bottom[0], 200);
    EXPECT_LT(bottom[2], 50);
}

}  // namespace
}  // namespace Orvanta
