/*
 * Checks the layout of two kinds of alert boards, with long texts that need wrapping. The
 * expectations compare bounding boxes with the board's size instead of fixed places, so they hold
 * for any text that fits.
 */
#include "battle/ui/overlay/AlertBoards.h"

#include "app/start/registReaders.h"
#include "engine/director/Director.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class AlertBoardsTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        registReaders();
    }
};

TEST_F(AlertBoardsTest, TheTextFitsOnTheBoardBesideTheIcon) {
    const std::string text = "The king of the wolves comes down from the mountain now";
    // Without an icon the text may begin at the board's edge; with one it has to leave the first
    // 130 free.
    for (const auto& [icon, start] : std::map<std::string, float>{{"", 0}, {"UI/avatar/WOLF_1.png", 130}}) {
        const Node* alert = getAlertBoardWithDarkFrame(text, icon, 50);
        EXPECT_EQ(alert->getName(), "alertNode");
        const Node* board = alert->getChildren().at(1);
        EXPECT_EQ(board->getPosition(), Vec2(568, 320));
        // The box is in the board's own coordinates, which run from 0 to its content size.
        const Rect place = board->getChildren().front()->getBoundingBox();
        EXPECT_GE(place.getMinX(), start);
        EXPECT_LE(place.getMaxX(), board->getContentSize().width);
        EXPECT_GE(place.getMinY(), 0);
        EXPECT_LE(place.getMaxY(), board->getContentSize().height);
    }
}

TEST_F(AlertBoardsTest, AGrowingBoardHasItsTextBesideTheIcon) {
    Scene* scene = runScene();
    Node* alert = getAlertBoard("The gate opens, a long text that must be wrapped", "UI/avatar/WOLF_1.png");
    scene->addChild(alert);
    // The board grows when it appears, so the sizes are compared once it has reached its full
    // scale.
    run(0.2f);
    const auto* board = dynamic_cast<Sprite*>(alert->getChildren().at(0));
    EXPECT_EQ(board->getScale(), 1);
    const Rect text = alert->getChildren().at(1)->getBoundingBox();
    const Node* icon = board->getChildren().front();
    // The icon is a child of the board and counts from its left edge, while the text is the
    // board's sibling and counts from its middle. Taking off half the width brings both together:
    // on a board 400 wide, an icon ending at 120 ends at -80 for the text.
    EXPECT_GT(text.getMinX(), icon->getBoundingBox().getMaxX() - board->getContentSize().width / 2);
    EXPECT_LT(text.getMaxX(), board->getContentSize().width / 2);
}

}  // namespace
}  // namespace Orvanta
