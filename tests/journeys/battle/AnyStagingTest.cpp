/*
 * Throws random dramas, button presses and changes of the world at a running fight, then checks
 * that the fight can still be played and won. In each round disturb mixes dramas and interferences
 * with touches, and calmDown brings the battle back to rest before the test looks at it. A drama
 * is a row of random statements with one fixed clean-up at its end, so the script itself takes
 * back its cover, its camera scale and its player mode.
 */
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/results/ResultLayer.h"
#include "battle/world/model/fight/DoorPassage.h"
#include "engine/director/Scheduler.h"
#include "journeys/battle/OwnStage.h"
#include "journeys/support/Chance.h"

namespace Orvanta {
namespace {

constexpr float kMuchHp = 100000;

// Joined in any order and with repeats, so no entry may count on another: cancelMainPlayerMode,
// for one, can run without setMainPlayerMode before it.
constexpr const char* kStatements[] = {
    "player.moveTo(900, 1) holdOn:0.5",
    "player.setPosition(600) holdOn:0",
    "player.dash(600, 300) holdOn:0.3",
    "a.disappear(1) holdOn:0.2",
    "a.die() holdOn:0.5",
    R"(world.addEntToWorld("WOLF_1", "guest", 900, 1, 1, 1, "WolfAI", "", 1, -1, 0, 1) holdOn:0.2)",
    R"(world.setMainPlayerMode("ASSA_1") holdOn:0.2)",
    "world.cancelMainPlayerMode() holdOn:0",
    "world.addCover(0.2) holdOn:0.3",
    "world.stageDarkInSlow() holdOn:0.6",
    R"(world.storeObjPos("camera") holdOn:0 world.moveCameraToObj("a", 0.5, 0.3) holdOn:0.4)",
    R"(world.setCameraScale(1.5, 200, 0.3, "a") holdOn:0.2)",
    "world.enterSlowMotionState(0.3, 0.3, 1.5, 0.3, 300, 200) holdOn:0.1",
    "world.enterMapLimitState(200, 1500, 0, 0.5) holdOn:0",
    R"(world.dramaTalk("a", "Halt", "", "no") waitInput)",
    R"(world.showAlert("A find", "UI/Common/lock.png", 1, 1) holdOn:0)",
    R"(dramaManager.setDramaCanSkip("yes") holdOn:0.2)",
    R"(world.showChoose("none.txt,none.txt", "Yes@No"))"};

// What each drama owes the player at its end.
constexpr const char* kCleanUp = R"(
    world.delCover(0.1) holdOn:0.2 world.showScreenDark(0, -1) holdOn:0 world.resumeCameraScale(0.1) holdOn:0.2
    world.cancelMainPlayerMode() holdOn:0 world.restoreObjPos() holdOn:0 world.dramaTalkEnd() holdOn:0)";

// They need not be on the screen, since press looks for a control first and does nothing when it
// is hidden.
constexpr const char* kControls[] = {"leftArrow",    "rightArrow",     "AttackBtn",
                                     "JumpBtn",      "SkillBtn_1/btn", "PauseBtn",
                                     "dramaSkipBtn", "HelpBtn1",       "autoFightBtn"};

// Dramas, notices, limits, changes of map and scenery at any moment of a fight.
class AnyStaging : public OwnStage {
protected:
    // While the pause window is closed, about one turn in three plays a drama and the others
    // interfere. While it is open, the turn only resumes.
    void disturb(int times) {
        for (int i = 0; i < times; ++i) {
            if (!isShown("Button_resume")) draw(3) == 0 ? playDrama(anyDrama()) : interfere();
            // Asked again, because the step before may have changed what is shown. Resuming comes
            // first, or one press on PauseBtn would leave the remaining turns to a standing game.
            press(isShown("Button_resume") ? "Button_resume" : kControls[draw(std::size(kControls))]);
            // From 0 to 39 frames, so the next turn may also follow without a gap.
            wait(kJourneyFrame * static_cast<float>(draw(40)));
        }
    }

    // The order counts: the pause window would hold up the dramas, and the dramas would hold up
    // the waits after them.
    void calmDown() {
        if (isShown("Button_resume")) tap("Button_resume");
        sitThroughDramas();
        // isInBattle comes first, so that nobody asks for a world while there is no battle.
        waitUntil([] { return isInBattle() && !world().isInBurstMode() && !world().getIsChangingEnv(); });
        waitUntil([] { return !world().getIsPause() && !world().getIsPauseLogic(); });
        // The automatic fight hides AttackBtn, which the test expects to see and needs for
        // fighting by hand.
        if (battle().getOperateLayer()->getIsInAutoFight()) tap("autoFightBtn");
        wait(4);
        world().exitMapLimitState();
        // With the old enemies gone, the empty enemy set at the end of the round speaks of the
        // last enemy alone. The second after it covers the fade of 0.1.
        world().forEachEnemy(
            [](EntityObject& enemy) { enemy.disappearFromWorld(EntityDisappearType::Fade, 0.1f); });
        wait(1);
    }

    // An entrance with a notice also makes the enemy a boss, since isBoss copies that flag.
    static void addEnemy(const char* id, const char* name, float x, const char* ai,
                         const EntityEnterWorldParam& entrance = {}) {
        world().addEntityParamToCache({.id = id,
                                       .name = name,
                                       .posX = x,
                                       .level = 1,
                                       .campType = 1,
                                       .AIDataId = ai,
                                       .isBoss = entrance.isShowNotice,
                                       .enterParam = entrance});
    }

private:
    // One to four statements: a draw of 2 gives three. The clean-up begins with white space of its
    // own and so needs no blank before it.
    std::string anyDrama() {
        std::string text;
        for (int count = 1 + draw(4); count > 0; --count)
            text += std::string(" ") + kStatements[draw(std::size(kStatements))];
        return text + kCleanUp;
    }

    // Builds the whole list on each call but runs one entry, and none outside a battle, because
    // each entry needs the battle, its world or its hero.
    void interfere() {
        const std::function<void()> ways[] = {
            [&] { world().changeEnv(draw(2) ? "data/map/snow_peak.xml" : "data/map/forest_path.xml"); },
            [&] { world().showDinggeNotice(nullptr, "Wolf", ""); },
            [&] { world().enterMapLimitState(100, 1400, 0, static_cast<float>(draw(2))); },
            [&] { world().setAllUpdateTimeScaleWithTime(0.4f, 0.2f); },
            [&] { hero().castSpBurstSkill(); },
            [&] { hero().setCurHp(kMuchHp); },
            [&] { battle().summonAssistEntByInfoId("aid_MASTER_1"); },
            [&] { addEnemy("WOLF_1", "more", 800, "WolfAI"); },
            [&] {
                addEnemy("CHIEF_1", "chief", 900, "ChiefAI",
                         {.isShowNotice = true,
                          .isShowDingge = true,
                          .showDoneMovieFile = "data/drama/chief.txt",
                          .appearType = 8});
            },
            [&] {
                // Goes from map 0 to map 1 and from any other map to 0, so repeated draws lead
                // there and back.
                const char* other = battle().getCurMapId() == "0" ? "1" : "0";
                if (DoorPassage::mayLeave(world()) && !world().getIsPause())
                    stageSession().changeToWorld(other, 600, nullptr, false);
            }};
        if (isInBattle()) ways[draw(std::size(ways))]();
    }

    // The finger stays down for 1 to 10 frames and is lifted in any case, even if the control has
    // vanished meanwhile.
    void press(const char* control) {
        if (!isShown(control)) return;
        touchAt(Screen::middleOf(find(control)));
        wait(kJourneyFrame * static_cast<float>(1 + draw(10)));
        lift();
    }
};

TEST_F(AnyStaging, LeavesABattleThatCanBeFoughtAndWon) {
    // Has to exist before the first round, since interfere may call the chief at any time. It
    // brings its own clean-up, as it does not come from anyDrama.
    put("data/drama/chief.txt",
        std::string(
            R"(world.addCover(0.1) holdOn:0.2 world.dramaTalk("chief", "Halt", "", "no") waitInput)") +
            kCleanUp);
    for (int round = 0; round < 10; ++round) {
        SCOPED_TRACE(round);
        play(wolf("a", 900) + wolf("b", 1100, "AIDataId='WolfAI'"));
        hero().setCurHp(kMuchHp);
        disturb(25);
        calmDown();
        // These are the marks that a drama could leave: a hidden hero or hidden controls, slowed
        // time, a scaled world.
        EXPECT_TRUE(hero().isVisible() && isShown("AttackBtn"));
        EXPECT_EQ(director().scheduler().getTimeScale(), 1);
        EXPECT_EQ(battle().getWorldLayer()->getScale(), 1);

        hero().setCurHp(kMuchHp);
        addEnemy("BANDIT_1", "last", hero().getPositionX() + 100, "BanditAI");
        waitUntil([] { return hero().getCurHp() < kMuchHp; }, 20);
        fightUntil([] { return world().getEnemyObjSet().empty(); }, 40);
        battle().win("");
        waitUntil([] { return countOnFrame<ResultLayer>() == 1; }, 20);
        // The checks above let the round go on. This one ends the test after the first round with
        // a failure, so that the trace names the round that broke.
        ASSERT_FALSE(HasFailure());
    }
}

}  // namespace
}  // namespace Orvanta
