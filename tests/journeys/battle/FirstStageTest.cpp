/*
 * Plays the opening stage the way a player would and checks its story, its skip button, defeat,
 * pause and what a replaced battle leaves behind. SetUp has already brought player1 into the
 * battle, so each test starts inside a running fight. The tests steer through the Journey helpers
 * and then read the battle, the stage session, the script engine and the director, which are
 * reached through global accessors. Entering a stage again replaces the battle, so references into
 * the old one must not be used after it.
 */
#include "battle/world/guide/WeakNode.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "engine/director/Scheduler.h"
#include "journeys/support/Battle.h"
#include "stages/chapters/StageChoose.h"
#include "stages/session/CurrentStage.h"

using namespace Orvanta;

namespace {

using Lines = std::set<std::string>;

// Compared as a whole set, so neither the order of the lines nor a repeated line matters.
const Lines kStory{"Wolf tracks", "a new skill", "Pay the toll", "The gate is safe"};

class FirstStage : public Journey {
protected:
    void SetUp() override {
        Journey::SetUp();
        enterAs("player1");
        waitForBattle();
    }

    // Which of the story's lines show on the way to the end.
    Lines fightAndRead() {
        // The lines are gathered as a side effect of the predicate, which runs again and again
        // during the fight. A line counts only if it is visible at such a moment while a drama
        // plays.
        Lines read;
        fightUntil([&] {
            for (const std::string& line : kStory)
                if (isDramaPlaying() && sees(line)) read.insert(line);
            return battle().getIsEnd();
        });
        return read;
    }
};

TEST_F(FirstStage, TellsItsStoryAndTeachesTheSkillOnlyOnce) {
    EXPECT_TRUE(hasHeard("fight1.mp3"));
    EXPECT_EQ(fightAndRead(), kStory);
    waitFor("Touch anywhere to go on");
    tapAt({568, 100});
    tap("toMainBtn");
    // The frame must be gone first, or the new login would begin while the old battle still
    // stands.
    waitUntil([] { return !GameFrame::s_pCurFrame; });

    logInAgain();
    enterStage("stage1");
    // On the second visit none of the four lines may show. The kill count of 1 proves that the
    // stage was still fought.
    EXPECT_EQ(fightAndRead(), Lines{});
    EXPECT_EQ(stageSession().getKillEnemyNameCount("gateBandit"), 1);
}

TEST_F(FirstStage, ADramaUnderBarsAloneIsSkippedWithAFade) {
    tap("dramaSkipBtn");
    waitFor("darkScreen");
    waitUntil([] { return !isDramaPlaying() && !battle().getChildByName("darkScreen"); });
    EXPECT_FALSE(isShown("dramaSkipBtn"));
    walkTo(500);
}

TEST_F(FirstStage, ADefeatPlaysItsDramaBeforeTheFailureScreen) {
    sitThroughDramas();
    // Health below zero fells the hero without a fight. The end flag must stay down until the
    // defeat drama has been sat through.
    hero().setCurHp(-1);
    waitFor(textWith("Catch your breath"));
    EXPECT_FALSE(battle().getIsEnd());
    sitThroughDramas();
    EXPECT_TRUE(battle().getIsEnd());
    wait(2);
    look("failure");
    EXPECT_FALSE(isShown("powerUpNode") || isShown("rebornBtn") || isShown("AttackBtn"));
    tapAt({100, 320});
    waitUntil([] { return StageChoose::getInstance() && StageChoose::getInstance()->isRunning(); });
}

TEST_F(FirstStage, ThePauseHoldsEverythingAndALeftStageStartsAfresh) {
    fightUntil([] { return playingDrama() == "stage1_gate"; });
    sitThroughDramas();
    // A mark left in the script's globals: the stage entered later must read 0 here, not 1.
    LuaScriptEngine::getInstance()->setGlobalVar("left", 1);
    wait(0.3f);

    tap("PauseBtn");
    EXPECT_TRUE(sees("No goal but to win"));
    const float time = stageSession().getStageUseTime();
    const float banditX = npc("gateBandit").getPositionX();
    wait(2);
    // Exact equality is meant, since not even one frame may count while the pause is open.
    EXPECT_EQ(stageSession().getStageUseTime(), time);
    EXPECT_EQ(npc("gateBandit").getPositionX(), banditX);
    EXPECT_TRUE(isLogicPauseMusic);
    tap("Button_resume");
    wait(1);
    // One second has passed since the resume; asking for 0.9 leaves a tenth for the frames around
    // the tap.
    EXPECT_GT(stageSession().getStageUseTime(), time + 0.9f);

    tap("PauseBtn");
    tap("Button_exit");
    waitUntil([] { return !GameFrame::s_pCurFrame; });
    EXPECT_FALSE(isLogicPauseMusic);
    // Outside the battle the pace is 30 frames a second, while a running battle has 60.
    EXPECT_EQ(director().getAnimationInterval(), 1.0 / 30);
    wait(2);

    enterStage("stage1");
    EXPECT_EQ(director().scheduler().getTimeScale(), 1);
    EXPECT_EQ(LuaScriptEngine::getInstance()->getGlobalVar("left"), 0);
    EXPECT_TRUE(fightAndRead().contains("Pay the toll"));
}

TEST_F(FirstStage, BattlesLeaveNothingBehind) {
    std::vector<std::size_t> scriptMemory;
    for (int round = 0; round < 4; ++round) {
        fightUntil([] { return playingDrama() == "stage1_gate"; });
        sitThroughDramas();
        // These are taken while the fighters still live; once the next battle has replaced this
        // one, each must give null.
        const WeakNode frame(battle()), fighter(hero()), enemy(npc("gateBandit"));
        scriptMemory.push_back(LuaScriptEngine::getInstance()->getMemoryInUse());
        enterStage("stage1");
        wait(1);
        for (const WeakNode* node : {&frame, &fighter, &enemy}) EXPECT_EQ(node->get(), nullptr);
    }
    // Four rounds give the entries 0 to 3. The last is held against the second, so what the first
    // round loads once does not count as growth.
    EXPECT_LE(scriptMemory.back(), scriptMemory[1]);
}

TEST_F(FirstStage, ABattleThatReplacesAnotherKeepsItsOwnScriptsAndPace) {
    sitThroughDramas();
    // The first battle is still running here, so its end and the new one's start meet. The old one
    // must not take the new pace or scripts along.
    enterStage("stage1");
    wait(0.5f);
    EXPECT_EQ(director().getAnimationInterval(), 1.0 / 60);
    EXPECT_EQ(playingDrama(), "stage1_opening");
    EXPECT_TRUE(fightAndRead().contains("The gate is safe"));
}

}  // namespace
