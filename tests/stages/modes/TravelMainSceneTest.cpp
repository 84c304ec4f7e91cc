/*
 * Plays one trip in the travel scene against prepared server replies, from the tap on the button
 * to the stored team experience.
 */
#include "stages/modes/TravelMainScene.h"

#include "record/GameRecord.h"
#include "support/ServerTest.h"

namespace Orvanta {

namespace {

class TravelMainSceneTest : public ServerTest {};

TEST_F(TravelMainSceneTest, AFindOfAnySizeCounts) {
    replies["enterTravel"] = R"(1000{"points": 3, "fresh_time": -1, "buy_times": 0})";
    // The amounts are already the largest int and come with a ratio of 3, so plain int arithmetic
    // would overflow; the stored experience has to stop at the maximum.
    replies["startTravel"] =
        R"(1000{"copper": 2147483647, "copperCriRatio": 3, "TeamExp": 2147483647, "expCriRatio": 3,)"
        R"("rewardIds": "", "points": 2, "fresh_time": -1})";
    Scene* scene = TravelMainScene::createScene();
    director().replaceScene(scene);
    run(1);
    const ChildBinder layout(scene->getChildren().front()->getChildren().front());
    tapOn(layout.g<ButtonWithLabel*>("travelOneBtn")->getButton());
    waitForReplies();
    EXPECT_EQ(sent.back().function, "startTravel");
    EXPECT_EQ(GameRecord::getInstance()->m_teamExp, std::numeric_limits<int>::max());
}

}  // namespace

}  // namespace Orvanta
