/*
 * Plays timed changes of progress bars and reads the bars back at chosen moments. The fixture puts
 * a bar that starts at 100 into a running scene, and run() and step() let the time pass that a
 * change needs. Callbacks append to m_done, which shows how often an end was told and with what
 * value.
 */
#include "core/widgets/LoadingBarWithAction.h"

#include "core/widgets/ProgressActionStrip.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class LoadingBarWithActionTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        Scene* scene = runScene();
        m_bar = LoadingBarWithAction::create("UI/FightUI/UI_Bossh3.png", 100);
        scene->addChild(m_bar);
    }

    LoadingBarWithAction* m_bar = nullptr;
    std::vector<float> m_done;
};

TEST_F(LoadingBarWithActionTest, ItMovesInWholePercentsAndTellsItsEndOnce) {
    m_bar->setPercentWithAction(40, 2, [this](float percent) { m_done.push_back(percent); });
    run(1);
    // From 100 to 40 in 2 seconds is 30 a second, so about 70 after one.
    EXPECT_NEAR(m_bar->getPercent(), 70, 5);
    EXPECT_EQ(m_bar->getPercent(), std::floor(m_bar->getPercent()));
    EXPECT_TRUE(m_done.empty());
    run(2);
    EXPECT_EQ(m_bar->getPercent(), 40);
    EXPECT_EQ(m_done, std::vector<float>{40});
}

TEST_F(LoadingBarWithActionTest, OnePercentASecondIsTheSlowest) {
    // One percent in 10 seconds would be slower than the lowest speed, so the requested time gives
    // way.
    m_bar->setPercentWithAction(99, 10);
    run(1.2f);
    EXPECT_EQ(m_bar->getPercent(), 99);
}

TEST_F(LoadingBarWithActionTest, WithoutATimeItIsThereInTheNextFrame) {
    // -20 is clamped and reported as 0. The callback starts the next change from inside the first
    // one's end, and that change must survive.
    m_bar->setPercentWithAction(-20, 0, [this](float percent) {
        m_done.push_back(percent);
        if (m_done.size() == 1) m_bar->setPercentWithAction(50, 0, [this](float p) { m_done.push_back(p); });
    });
    step(3);
    EXPECT_EQ(m_done, (std::vector<float>{0, 50}));
}

TEST_F(LoadingBarWithActionTest, LossesStayVisibleForAWhile) {
    auto* strip = ProgressActionStrip::create("UI/FightUI/UI_Bossh3.png", "UI/FightUI/UI_Bossh4.png",
                                              "UI/Common/UI_Star.png");
    m_bar->getParent()->addChild(strip);
    const auto& parts = strip->getChildren();
    const auto percent = [&](int i) { return dynamic_cast<LoadingBar&>(*parts.at(i)).getPercent(); };
    // Child 0 trails behind a loss, child 1 drops at once, and child 2 is the tip seen during a
    // gain.
    const Node* tip = parts.at(2);

    strip->setPercentBoth(80);
    strip->setPercentWithAction(30, 1);
    run(0.5f);
    EXPECT_EQ(percent(1), 30);
    EXPECT_NEAR(percent(0), 55, 5);
    EXPECT_FALSE(tip->isVisible());

    strip->setPercentWithAction(60, 1);
    run(0.5f);
    EXPECT_EQ(percent(0), 60);
    EXPECT_TRUE(tip->isVisible());
    // The tip stands at the target already: -165 + 0.6 * 330 = 33.
    EXPECT_FLOAT_EQ(tip->getPositionX(), 33);  // 330 wide around 0
}

}  // namespace
}  // namespace Orvanta
