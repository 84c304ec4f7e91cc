/*
 * Plays the tape, a list of stages that the driver runs through by itself, as a tester would start
 * it from the settings window. The mode file has to exist before the login, since it decides
 * whether the driver's buttons show. While the tape plays, the game takes several turns per frame,
 * and the log keeps one entry for each stage name. Tests end fights through GameFrame and read the
 * current tape entry to see whether it is repeated, left or resumed.
 */
#include <gmock/gmock.h>

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/director/Scheduler.h"
#include "engine/ui/TextField.h"
#include "journeys/autoplay/DriverJourney.h"
#include "record/StageRecordManager.h"
#include "stages/session/CurrentStage.h"
#include "testing/autoplay/FakeSettingUI.h"

namespace Orvanta {
namespace {

class Tape : public DriverJourney {
protected:
    void enterWithModes() {
        writeModeFile("noSuchTrial,coinTrial");
        enterAs("veteran");
        waitForTown();
    }

    // The field is emptied first, so that the typed number stands alone.
    void setStart(const std::string& group, const std::string& number) {
        find<TextField>(group + "-start-textfield").setString("");
        typeInto(group + "-start-textfield", number);
    }

    void waitForFight() { waitUntil(isFighting, 60); }

    // Leaving through the pause window must stop the driver and also bring the speed back to one
    // turn per frame.
    void giveUpFight() {
        waitForFight();
        tap("PauseBtn");
        tap("Exit");
        EXPECT_FALSE(driver().m_faking);
        EXPECT_EQ(countTurnsPerFrame(), 1);
    }

    // The counter's address serves as the key for removing the callback. It has to be removed
    // before returning, because the callback refers to the local variable.
    int countTurnsPerFrame() {
        int turns = 0;
        Node::scheduler().scheduleUpdate([&](float) { ++turns; }, &turns);
        nextFrame();
        Node::scheduler().unscheduleAll(&turns);
        return turns;
    }

    // Both lookups happen anew with each call, and at() throws if the index lies outside the tape.
    static StageTape::Record& entry() { return driver().tape().m_tape.at(driver().tape().m_tapeIndex); }
};

TEST_F(Tape, WithoutAModeFileNothingOfTheDriverShows) {
    chooseAccount(kTester);
    skipPrologue();
    launch();
    tapHastily(&waitFor("sdk-login-btn", 60));
    waitFor("StartBtn");
    EXPECT_FALSE(isShown("fake-btn"));
    logIn();
    waitForTown();
    wait(3);
    EXPECT_FALSE(isShown("fakeBtn"));
    EXPECT_FALSE(driver().StartFaking(""));
    EXPECT_EQ(countTurnsPerFrame(), 1);
    EXPECT_EQ(countCalls("gachaSpecial"), 0);
}

// Tapping hard and tower switches these groups off. With normal starting at 20, only stage20 and
// the trial remain.
TEST_F(Tape, PlaysTheChosenGroupsAndALostStageAgain) {
    enterWithModes();
    tap("fakeBtn");
    tap("hard");
    tap("tower");
    setStart("normal", "20");
    look("settings");
    tap("start-btn");
    waitForFight();
    EXPECT_EQ(countTurnsPerFrame(), 5);
    GameFrame::s_pCurFrame->lose("", false, FailCode::kTimeUp);
    EXPECT_EQ(readLog()["stage20"]["fail_type"].asString(), "2");

    waitUntil([] { return !driver().m_faking; }, 200);
    waitForTown();
    // The lost and the repeated stage20 share one key, so the later win has replaced the failure
    // read above.
    ValueMap log = readLog();
    EXPECT_THAT(log, testing::UnorderedElementsAre(testing::Key("stage20"), testing::Key("coinTrial")));
    EXPECT_TRUE(log["stage20"]["win"].asBool());
    EXPECT_EQ(countTurnsPerFrame(), 1);
}

// The name is checked before each loss, so the test fails early if the driver leaves stage20 after
// fewer than four.
TEST_F(Tape, MovesOnAfterAStagesFourthLoss) {
    enterWithModes();
    tap("fakeBtn");
    for (const char* group : {"hard", "tower"}) tap(group);
    setStart("normal", "20");
    tap("start-btn");
    for (int loss = 0; loss < 4; ++loss) {
        waitForFight();
        ASSERT_EQ(entry().name, "stage20") << loss;
        GameFrame::s_pCurFrame->lose("", false, FailCode::kTimeUp);
        // Without this wait the next round could take the battle just lost for a new one.
        waitUntil([] { return !isFighting(); });
    }
    waitForFight();
    EXPECT_EQ(entry().name, "coinTrial");
    EXPECT_FALSE(readLog()["stage20"]["win"].asBool());
}

// The choice outlives closing the window: the groups are switched off in the first visit, and
// start is tapped in the second.
TEST_F(Tape, WithoutAGroupTheSettingsOnlyClose) {
    enterWithModes();
    tap("fakeBtn");
    for (const char* group : {"normal", "hard", "tower", "lilian"}) tap(group);
    tap("close-btn");
    tap("fakeBtn");
    tap("start-btn");
    EXPECT_FALSE(topWindow<FakeSettingUI>());
    EXPECT_FALSE(driver().m_faking);
}

// The first run stops at stage 12 of the hard group; the second one reads that place back and
// starts from it.
TEST_F(Tape, IsStoppedByThePauseWindowAndResumedAfterARestart) {
    inEarlierRun([this] {
        enterWithModes();
        tap("fakeBtn");
        tap("normal");
        setStart("hard", "12");
        tap("start-btn");
        giveUpFight();
    });
    enterWithModes();
    // Testers read the entry's own name, which a look would take for a key.
    tapHastily("fakeBtn");
    wait(1);
    EXPECT_EQ(textOf("last-stage"), "stage12_Hard");
    tapHastily("advance-power");
    tapHastily("last-start-btn");
    waitForFight();
    EXPECT_EQ(findStageSession()->getStageName(), "stage12");
    EXPECT_EQ(StageRecordManager::getInstance()->getCurSectionDif(), SectionDifficulty::Hard);
    EXPECT_GT(driver().m_advancePowerValue, 0);
    EXPECT_LT(GameFrame::currentPlayer()->getMaxHp(), driver().m_advancePowerValue);
}

TEST_F(Tape, ResumesAtAFloorAndRepeatsItWhenItIsLost) {
    enterWithModes();
    driver().StartFaking("tianti:3");
    waitForFight();
    EXPECT_EQ(GameFrame::s_pCurFrame->getCurMapId(), "3");
    GameFrame::currentPlayer()->setIsDie(true);
    // One death is enough for the counter to reach 2.
    waitUntil([] { return entry().retries == 2; });
    EXPECT_EQ(readLog()["tianti:3"]["fail_type"].asString(), "tianti_player_die");
    giveUpFight();
    EXPECT_EQ(FakeFighter::GetLastSaveFakingStage(), "tianti:3");
    EXPECT_EQ(entry().played, 3);
    // The lost floor is written to the log, but the server never hears of it.
    EXPECT_EQ(countCalls("towerFightFailed"), 0);
}

TEST_F(Tape, TheTestGuideTapsThroughANewPlayersTutorial) {
    writeModeFile("coinTrial");
    server().getAccounts().rememberServer("@tovixplayer1", 1);
    skipPrologue();
    launch();
    tapHastily(&waitFor("sdk-login-btn", 60));
    tapHastily("fake-btn");
    wait(0.1f);
    EXPECT_TRUE(sees("test guide on"));
    logIn();
    // After the login the test taps nothing more, so both victories come from the guide.
    waitUntil([&] { return countCalls("stage/success") == 2; }, 900);
    EXPECT_EQ(onServer()["maxStageIdx"].asInt(), 2);
    EXPECT_TRUE(record().getIsCompletedByGuideId("guide_skill1"));
}

}  // namespace

}  // namespace Orvanta
