/*
 * Drives the two arrow buttons with simulated touches and compares the exact order of what their
 * callbacks report. Each callback appends to one string, "+" for a beginning and "-" for anything
 * else, so a missing, doubled or swapped event shows up.
 */
#include "battle/ui/controls/MoveController.h"

#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class MoveControllerTest : public EngineTest {
protected:
    // The arrows are 150 x 104 and meet here.
    static constexpr float kX = 300, kY = 100;

    void SetUp() override {
        EngineTest::SetUp();
        Scene* scene = runScene();
        m_control = MoveController::create("UI/FightUI/UI_Fight_ArrowBtn.png", 0);
        m_control->setPosition(kX, kY);
        m_control->leftCallback = listener("left");
        m_control->rightCallback = listener("right");
        scene->addChild(m_control);
    }

    Widget::TouchHandler listener(const std::string& side) {
        return [this, side](Ref*, Widget::TouchEventType type) {
            m_heard += (type == Widget::TouchEventType::began ? "+" : "-") + side;
        };
    }

    MoveController* m_control = nullptr;
    std::string m_heard;
};

TEST_F(MoveControllerTest, AFingerSlidesFromSideToSideAndOut) {
    press(kX - 50, kY);
    // This is far above the arrow but still on its side, and a held side must not let go for that.
    move(kX - 90, kY + 140);
    EXPECT_EQ(m_heard, "+left");
    move(kX + 50, kY);
    EXPECT_EQ(m_heard, "+left-left+right");
    // Leaving sideways ends the hold; coming back with the same finger does not start another.
    move(kX + 200, kY);
    move(kX + 50, kY);
    release(kX + 50, kY);
    EXPECT_EQ(m_heard, "+left-left+right-right");
}

TEST_F(MoveControllerTest, ATouchThatBeginsOutsideStaysUnheard) {
    // The arrows reach 52 below their middle, so 60 is just outside.
    press(kX - 50, kY - 60);
    move(kX - 50, kY);
    release(kX - 50, kY);
    EXPECT_EQ(m_heard, "");
}

TEST_F(MoveControllerTest, TheSideThatWasHeldWhenItWasSwitchedOffWorksAgainAfterwards) {
    press(kX + 50, kY);
    m_control->setEnableTouch(false);
    // While switched off, neither the release nor a tap on the other side is heard.
    release(kX + 50, kY);
    tap(kX - 50, kY);
    EXPECT_EQ(m_heard, "+right");

    m_control->setEnableTouch(true);
    tap(kX + 50, kY);
    EXPECT_EQ(m_heard, "+right+right-right");
}

}  // namespace
}  // namespace Orvanta
