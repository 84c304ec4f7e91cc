/*
 * Follows a first start without an account: the opening drama, the lessons in moving, jumping and
 * striking, the fall and the victory, and then the login. The tests move on by waiting for a text
 * on the screen and answering with a tap, so the order of the steps is that of the dramas. The
 * last fixture checks that the login comes directly if the prologue cannot be played.
 */
#include "journeys/support/Battle.h"
#include "stages/session/CurrentStage.h"

using namespace Orvanta;

namespace {

class Prologue : public Journey {
protected:
    void begin() {
        launch();
        waitForBattle();
    }

    void tapTheSky() { tapAt({568, 420}); }

    // The world offers a visit to each object but is not asked for a number here, so they are
    // counted one by one.
    static int countScenery() {
        int count = 0;
        world().forEachEnvObject([&](EnvObject&) { ++count; });
        return count;
    }

    // Expects the master's talk to be ahead or on the screen. The wait lets the text and the
    // camera settle before they are measured, and the taps carry the talk to its end.
    void hearTheMasterOut() {
        waitFor(textWith("grain for the winter"));
        wait(2);
        EXPECT_TRUE(sees("grain for the winter"));
        EXPECT_TRUE(isShown("talkArm"));
        EXPECT_NEAR(npc("master").getPositionX(), 560, 20);
        EXPECT_GT(battle().getWorldLayer()->getScale(), 1.2f);
        look("talk");
        tapTheSky();
        EXPECT_TRUE(sees("bring it back"));
        tapTheSky();
        tapTheSky();
    }
};

TEST_F(Prologue, OpensWithADramaAndTeachesTheControls) {
    begin();
    // The prologue runs before any login.
    EXPECT_EQ(countCalls("login"), 0);
    waitFor(textWith("Ten years ago"));
    look("title");
    EXPECT_FALSE(isShown("AttackBtn"));

    hearTheMasterOut();

    waitFor(textWith("Show me what you have learnt"));
    EXPECT_TRUE(isShown("AttackBtn"));
    EXPECT_EQ(battle().getWorldLayer()->getScale(), 1);
    tapTheSky();
    waitFor(textWith("Hold the arrow"));
    const float start = hero().getPositionX();
    // The count includes the marker of the lesson; after the jump it must be one less.
    const int withMarker = countScenery();
    // A touch beside the arrow gets a ring and a sound, but neither ends the lesson nor moves her.
    touchAt({568, 420});
    lift();
    look("ring");
    EXPECT_TRUE(hasHeard("brightcircle.ogg"));
    EXPECT_TRUE(sees("Hold the arrow"));
    EXPECT_EQ(hero().getPositionX(), start);

    tap("rightArrow");
    EXPECT_FALSE(sees("Hold the arrow"));
    walkTo(800);
    waitFor(textWith("Now jump"));
    look("jump");
    tap("JumpBtn");
    wait(1);
    EXPECT_EQ(countScenery(), withMarker - 1);

    walkTo(1200);
    EXPECT_EQ(playingDrama(), "guide_attack");
    wait(3);
    look("picture");
    tapTheSky();
    waitFor(textWith("Strike them"));
    tap("AttackBtn");
    EXPECT_FALSE(isDramaPlaying());
    EXPECT_TRUE(GameRecord::getInstance()->getIsCompletedByGuideId("guide_attack"));
}

TEST_F(Prologue, ASkippedOpeningLeavesNothingOnTheScreen) {
    begin();
    waitFor(textWith("grain for the winter"));
    tap("dramaSkipBtn");
    waitFor(textWith("Show me what you have learnt"));
    // Skipping must clear away the talk, its button and the dark screen, and also undo the
    // camera's zoom.
    for (const char* left : {"dramaTalkNode", "dramaSkipBtn", "darkScreen"})
        EXPECT_FALSE(battle().getChildByName(left)) << left;
    EXPECT_TRUE(isShown("AttackBtn"));
    EXPECT_EQ(battle().getWorldLayer()->getScale(), 1);
}

TEST_F(Prologue, TheHeroFallsGetsUpAndWinsAndTheNextStartHasNone) {
    // The first run plays the prologue and logs in. The launch after it then has to stay without a
    // battle frame.
    inEarlierRun([this] {
        begin();
        fightUntil([] { return hero().getIsDie(); });
        look("fallen");
        fightUntil([] { return !hero().getIsDie() && !isDramaPlaying(); }, 20);
        EXPECT_FALSE(battle().getIsEnd());
        fightUntil([] { return playingDrama() == "stage0_victory"; });
        look("won");
        fightToTheEnd();

        logIn();
        waitForBattle();
        EXPECT_EQ(stageSession().getStageName(), "stage1");
        EXPECT_EQ(hero().getEntId(), "ASSA_1");
    });
    launch();
    wait(5);
    EXPECT_EQ(GameFrame::s_pCurFrame, nullptr);
}

// A package from elsewhere may have no prologue, or nobody to play it.
class NoPrologue : public Journey,
                   public testing::WithParamInterface<std::tuple<const char*, const char*, const char*>> {};

TEST_P(NoPrologue, TheGameBeginsWithTheLogin) {
    const auto [file, text, missing] = GetParam();
    put(file, text);
    // The name must be announced as missing before the launch, which is when it is looked for.
    expectMissing(missing);
    launch();
    waitUntil([this] { return isShown("sdk-login-btn"); }, 30);
}

// Once the stage is empty and once the character list, each with the name that is then not found.
INSTANTIATE_TEST_SUITE_P(EachReason, NoPrologue,
                         testing::Values(std::tuple{"data/stage/stage0.xml", "<stage/>", "stage0"},
                                         std::tuple{"data/object/characterInfo.xml", "<characters/>",
                                                    "ASSA_Initial"}));

}  // namespace
