/*
 * Covers five small widgets that have nothing to do with each other, one test each: a row of
 * stars, a text row for lists, a panel that grows with its content, a check box from a layout file
 * and a bar over a background. Most checks compare positions and sizes, so they pin down the
 * margins and anchors that callers build on. No state passes from one test to the next.
 */
#include "app/start/registReaders.h"
#include "core/layout/loadWidget.h"
#include "core/lists/ListViewText.h"
#include "core/widgets/CheckBoxWithLabel.h"
#include "core/widgets/LongPressInfoNode.h"
#include "core/widgets/ProgressBarWithBg.h"
#include "core/widgets/StarInfoNode.h"
#include "engine/ui/ImageView.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using SmallWidgetsTest = EngineTest;

TEST_F(SmallWidgetsTest, StarsStandAroundTheMiddle) {
    // Neighbouring stars overlap: each stands 64 * 0.65 = 41.6 after the one before.
    constexpr float kStar = 64, kStep = kStar * 0.65f;
    StarInfoNode* stars = StarInfoNode::create(0);
    const auto& row = stars->getChildren().front()->getChildren();
    // Levels are clamped to 0..5, so -1 gives no star and 7 gives five.
    for (auto [level, count] : std::vector<std::pair<int, int>>{{-1, 0}, {1, 1}, {4, 4}, {7, 5}}) {
        stars->setStarLevel(level);
        ASSERT_EQ(row.size(), static_cast<std::size_t>(count)) << level;
        // The size counts full star widths in spite of the overlap: four stars make 256 by 64.
        EXPECT_EQ(stars->getContentSize(), count ? Size(kStar * static_cast<float>(count), kStar) : Size());
        if (count == 0) continue;
        // With four stars the last one stands at 41.6 * 3 / 2 = 62.4, which keeps the row centred.
        EXPECT_FLOAT_EQ(row.back()->getPositionX(), kStep * static_cast<float>(count - 1) / 2);
    }
    // 19 and 20 lie on either side of a step. The cases share one widget, so the two stars that 20
    // leaves are there when 0 is tried.
    for (auto [rarity, count] : std::vector<std::pair<int, std::size_t>>{
             {1, 1}, {19, 1}, {20, 2}, {0, 2}, {79, 4}, {100, 5}, {101, 5}}) {
        stars->setStarLevelByRarity(rarity);
        EXPECT_EQ(row.size(), count) << rarity;
    }
}

TEST_F(SmallWidgetsTest, AListTextKeepsItsRoom) {
    // Of the last numbers 30 is the room above the text, 5 the room below and 7 the room on the
    // left.
    const auto* row = ListViewText::create("Account: 123", 22, Color3B(), 2, Color4B(0, 0, 0), 30, 5, 800, 7);
    const Rect text = row->getChildren().front()->getBoundingBox();
    EXPECT_FLOAT_EQ(text.getMinX(), 7);
    EXPECT_FLOAT_EQ(text.getMinY(), 5);
    EXPECT_FLOAT_EQ(text.getMaxY(), row->getContentSize().height - 30);
}

TEST_F(SmallWidgetsTest, ThePanelOfHeldItemsGrowsDownwards) {
    LongPressInfoNode* panel = LongPressInfoNode::create();
    Node *first = Node::create(), *second = Node::create();
    panel->addContentNode(first, 60, "");
    panel->addContentNode(second, 50, "UI/underline.png");
    // A node is placed at the upper edge of its room. The first starts 40 below the top, the
    // second 60 further down at -100, and its own 50 end the background at -150.
    EXPECT_EQ(first->getPositionY(), -40);
    EXPECT_EQ(second->getPositionY(), -100);
    const auto* background = dynamic_cast<ImageView*>(panel->getChildren().front());
    ASSERT_TRUE(background);
    EXPECT_EQ(background->getBoundingBox().getMinY(), -150);
    EXPECT_EQ(background->getBoundingBox().getMaxY(), 0);
}

TEST_F(SmallWidgetsTest, ATickIsSetBesideItsText) {
    registReaders();
    auto* box = loadWidget<CheckBoxWithLabel>("UI/Common/CheckBoxWithLabel.csb");
    ASSERT_TRUE(box);
    box->setTextStr("Don't ask me this again today, nor tomorrow");
    EXPECT_FLOAT_EQ(box->getChildByName("ContemtLabel")->getChildren().front()->getBoundingBox().size.width,
                    200);
    for (const bool checked : {false, true}) {
        box->setChecked(checked);
        EXPECT_EQ(box->isChecked(), checked);
    }
}

TEST_F(SmallWidgetsTest, ABarOverItsBackgroundNeedsBothPictures) {
    const std::string back = "UI/FightUI/Baohu1.png", front = "UI/FightUI/Baohu2.png";
    const auto create = [](const std::string& a, const std::string& b) {
        return ProgressBarWithBg::createWithFiles(a, b, ProgressTimer::Type::bar, 30);
    };
    const auto* bar = create(back, front);
    EXPECT_EQ(bar->getProgressTimer()->getPercentage(), 30);
    EXPECT_EQ(bar->getProgressTimer()->getPosition(), Vec2(60, 7));
    // Either missing picture makes the whole creation fail with null, so callers have to test the
    // result.
    EXPECT_FALSE(create("none.png", front));
    EXPECT_FALSE(create(back, "none.png"));
}

}  // namespace
}  // namespace Orvanta
