/*
 * Checks the ways out of a battle, where each one leads and what the player keeps. Most tests
 * begin a drill stage, leave it by pause or defeat, wait for the map or the town and often enter
 * again to prove that nothing is stuck. The last suite turns a running drill into another kind of
 * stage by changing the session, and then follows that kind's way back.
 */
#include "journeys/battle/DrillJourney.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

class Leaving : public DrillJourney {
protected:
    // Returns only when the defeat screen has shown its label for 1.5 seconds, because the callers
    // use its buttons right away.
    void die() {
        hero().setCurHp(-1);
        waitFor("tipsLabel");
        wait(1.5f);
    }
};

TEST_F(Leaving, APauseHoldsTheBattleAndShowsItsGoals) {
    beginWithTasks("drill_tasks");
    tap("PauseBtn");
    for (const std::string goal : {"GoalCheckBoxT", "GoalCheckBoxM", "GoalCheckBoxB"})
        EXPECT_TRUE(isShown(goal) && !isShown(goal + "/CheckedSprite")) << goal;
    // Time and place are noted before a tap and a key press that the pause must swallow. The place
    // is compared only after the resume, so a late reaction to the key would show too.
    const float time = stageSession().getStageUseTime(), x = hero().getPositionX();
    tapAt({300, 70});
    pressKey(KeyCode::right, 0.5f);
    EXPECT_EQ(stageSession().getStageUseTime(), time);

    tap("Button_resume");
    EXPECT_GT(stageSession().getStageUseTime(), time);
    EXPECT_EQ(hero().getPositionX(), x);
    fightUntil([this] { return static_cast<bool>(sees("Task done")); });
    tap("PauseBtn");
    look("goals");
    // One finished task ticks one goal and leaves the middle one open.
    EXPECT_TRUE(isShown("GoalCheckBoxB/CheckedSprite"));
    EXPECT_FALSE(isShown("GoalCheckBoxM/CheckedSprite"));
    tap("Button_exit");
    waitUntil(isOnMap);
    // Giving up is no win, so the server must not hear of one.
    EXPECT_EQ(countCalls("stage/success"), 0);

    enterStage("drill");
    walkTo(600);
}

TEST_F(Leaving, ARunThatAPauseInterruptsEnds) {
    begin("drill");
    for (const bool afterADash : {false, true}) {
        // The quick tap just before the touch turns the run into a dash, so the second round
        // covers both ways of moving.
        if (afterADash) tapHastily("leftArrow");
        touch("leftArrow", 1);
        wait(0.2f);
        tap("PauseBtn");
        // The finger leaves the arrow while the pause is open. The hero must not run on after the
        // resume as if it were still held.
        lift(1);
        tap("Button_resume");
        wait(1);
        EXPECT_TRUE(hero().isInStandByState()) << afterADash;
    }
}

TEST_F(Leaving, WhatWasDroppedIsForfeitedButALearntSkillGoesWithTheNextWin) {
    begin("drill_choice", kNeverWon, [](Value& player) { player["curUnlockSkillIdx"] = 0; });
    // The yardstick for the whole test: three pieces are dropped below, one before each lost or
    // abandoned ending, and none may be added to it.
    const int steel = countOf("Ore_2");
    tap("Teach me a skill");
    sitThroughDramas();
    hero().dropItem("Ore_2:1", DropItemEffect::Plain, false);
    tap("PauseBtn");
    tap("Button_exit");
    waitUntil(isOnMap);

    // The two buttons of the defeat screen lead to different places, so either the map or the town
    // will do.
    for (const char* exit : {"toXinfaBtn", "tipsLabel"}) {
        enterStage("drill");
        hero().dropItem("Ore_2:1", DropItemEffect::Plain, false);
        die();
        tapAt(Screen::middleOf(find(exit)));
        waitUntil([] { return isOnMap() || isInTown(); });
    }

    enterStage("drill_coins");
    fightToTheEnd();
    tap("toMainBtn");
    waitUntil(isInTown);
    EXPECT_EQ(countOf("Ore_2"), steel);
    // The skill was learnt in the run that was given up, yet the index goes from 0 to 1 on the
    // server with the win of another stage.
    EXPECT_EQ(onServer()["curUnlockSkillIdx"].asInt(), 1);
}

TEST_F(Leaving, ADefeatLeadsBackThoughThePackageHasNoScreenForIt) {
    begin("drill");
    put("UI/FailedRebornUI/FailedRebornNode.csb", "");
    expectMissing("FailedRebornNode.csb");
    hero().setCurHp(-1);
    // No button can be tapped here, so the defeat has to find the map by itself within 30 seconds.
    waitUntil(isOnMap, 30);
    enterStage("drill");
}

TEST_F(Leaving, ACoinStageAsksFirst) {
    begin("drill_coins");
    tap("PauseBtn");
    tap("exitBtn");
    tap("Cancel");
    // Cancel only closes the question, and the pause window must still be there beneath it.
    // Leaving takes the OK.
    EXPECT_TRUE(isShown("continueBtn"));
    tap("exitBtn");
    tap("OK");
    waitUntil(isOnMap);
}

TEST_F(Leaving, ThePrologueHasNoExit) {
    launch();
    waitForBattle();
    sitThroughDramas();
    tap("PauseBtn");
    EXPECT_TRUE(isShown("continueBtn"));
    EXPECT_FALSE(isShown("exitBtn"));
}

TEST_F(Leaving, LaterItAlsoLeadsToThreeWindowsOfTheTown) {
    begin("drill");
    for (const char* button : {"toCharBtn", "toXinfaBtn", "toPolicyBtn"}) {
        // The first round already stands in the battle; the later ones come from a town window and
        // need a new one.
        if (!isInBattle()) enterStage("drill");
        die();
        look("defeat");
        tap(button);
        waitUntil([] { return isInTown() && topWindow(); });
    }
}

// Where a kind of stage without a pause button would lead: to a scene that the screen names, to the chapter
// map or to the town. The others' ways are in "WaysBackTest.cpp".
struct Way {
    StageType type;
    // Either "map", "town" or something that expectArrival can find on the screen.
    const char* afterGivingUp;
    // Null for those that have a result of their own.
    const char* afterDefeat;
    // Tells stages of the same type apart: for the public boss 0 and 1 lead to the town, 999 to
    // the fort.
    int bossType = 0;
};

class LeavingAMode : public Leaving, public testing::WithParamInterface<Way> {
protected:
    void expectArrival(const std::string& place) {
        waitUntil([&] {
            // "map" and "town" are words of this test. Any other place is looked for as a node's
            // name and then as a text.
            if (place == "map") return isOnMap();
            return place == "town" ? isInTown() : isShown(place) || sees(place);
        });
    }
};

TEST_P(LeavingAMode, LeadsBackToWhereItIsBegun) {
    const Way& way = GetParam();
    begin("drill");
    // The type changes only after the drill has begun, so the fight stays a plain one and only the
    // way back differs.
    stageSession().setStageType(way.type);
    stageSession().setCurPubBossType(way.bossType);
    tapHastily("PauseBtn");
    tap("exitBtn");
    expectArrival(way.afterGivingUp);
    if (!way.afterDefeat) return;

    enterStage("drill");
    // The new battle started as a drill again, so the type must be set once more.
    stageSession().setStageType(way.type);
    // The failure screen is called up directly, which spares the test a real defeat.
    battle().showNormalFailLayer(false, "");
    wait(1);
    tapAt({100, 320});
    expectArrival(way.afterDefeat);
}

INSTANTIATE_TEST_SUITE_P(Modes, LeavingAMode,
                         testing::Values(Way{StageType::LivePvp, "map", "town"},
                                         Way{StageType::Arena, "PvpMainScene", "map"},
                                         Way{StageType::PubBoss, "town", nullptr},
                                         Way{StageType::PubBoss, "town", nullptr, 1},
                                         Way{StageType::PubBoss, "FortMainScene", nullptr, 999}));

}  // namespace
}  // namespace Orvanta
