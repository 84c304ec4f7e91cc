#include "journeys/support/Road.h"
#include "player/rules/GuideStatus.h"
#include "testing/server/GameServer.h"

namespace Orvanta {

namespace {

class RoadTutorial : public Journey {
protected:
    // The words show, a tap elsewhere does nothing, and the one that they ask for ends them.
    void follow(const std::string& words, const Target& target) {
        waitFor(textWith(words), 15);
        wait(0.5f);
        tapAt({1096, 602});
        look(words);
        EXPECT_TRUE(sees(words));
        tap(target);
        EXPECT_FALSE(sees(words));
    }
    // After the early wins the way leads through the town.
    void followBackToTheMap() {
        follow("Go back to the town", "toMainBtn");
        follow("The road is waiting", "stageChooseNode/fightBtn");
    }
    void enterAsLearner(int stagesWon) {
        enterAfterStage(stagesWon, [](Value& player) {
            player["guideStatusMap"] = ValueMap();
            // The town's own tutorials have journeys of their own.
            for (const std::string done : {"talent", "2", "policy", "gacha", "dhamma1", "reinforce"})
                player["guideStatusMap"]["guide_out_" + done] = true;
        });
    }
};

TEST_F(RoadTutorial, LeadsFromTheTownIntoTheSecondStage) {
    enterAsLearner(1);
    follow("The road is waiting", "stageChooseNode/fightBtn");
    follow("Tap the next stage", "stage2_btn");
    follow("Then fight", "fightBtn");
    winTheBattle();
    followBackToTheMap();
    waitForMap();
    EXPECT_FALSE(isDramaPlaying());
    EXPECT_TRUE(record().getIsCompletedByGuideId("guide_out_1"));
}

TEST_F(RoadTutorial, ShowsTheFirstChestOnce) {
    enterAsLearner(3);
    follow("The road is waiting", "stageChooseNode/fightBtn");
    tapStage("stage4");
    fightAndWin();
    followBackToTheMap();
    follow("open the chest", "box-1-btn");
    EXPECT_EQ(countCalls("claimSectionStarReward"), 1);
    tapStage("stage5");
    fightAndWin();
    followBackToTheMap();
    waitForMap();
    EXPECT_FALSE(isDramaPlaying());
}

TEST_F(RoadTutorial, GoesOnWhenTheReplyToTheFirstChestIsLost) {
    enterAsLearner(3);
    follow("The road is waiting", "stageChooseNode/fightBtn");
    tapStage("stage4");
    server().setSilence(2);
    failOnServer("claimSectionStarReward", "silent:1");
    fightAndWin();
    followBackToTheMap();
    waitFor(textWith("open the chest"), 15);
    wait(0.5f);
    tap("box-1-btn");
    waitUntil([] { return !isDramaPlaying(); });
    EXPECT_EQ(countCalls("claimSectionStarReward"), 1);
    expectAgreementWithServer();
}

TEST_F(RoadTutorial, EndsWithTheHardChapters) {
    enterAsLearner(10);
    openMap();
    tapStage("stage11");
    fightAndWin();
    tap("toMapBtn");
    follow("The hard chapters are open", "HardDifBtn");
    waitForMap();
    EXPECT_EQ(textOf("star-richlabel"), "0/30");
    EXPECT_TRUE(getIsGuideDramaDone());
    tap("closeBtn");
    waitFor("stageChooseNode/fightBtn");
    logInAgain();
    EXPECT_TRUE(getIsGuideDramaDone());
    // Until then every login would begin on the hard map, and no link would open a stage.
    EXPECT_TRUE(record().getIsCompletedByGuideId("guide_out_hard2"));
}

}  // namespace

}  // namespace Orvanta
