/*
 * Plays the stages from the second to the tenth and checks what is special in each: limits and
 * waves, doors between rooms, companions to protect, traps, changing scenery and the ways to lose.
 * Most tests arrive at a stage, sit through or answer its dramas, and let fightUntil fight until a
 * condition holds. Where chance would disturb a check, they set health, position or sleep by hand.
 */
#include "battle/actors/drops/DropObj.h"
#include "battle/actors/field/TrapObject.h"
#include "battle/ui/hints/InOutTopHint.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "engine/director/Scheduler.h"
#include "journeys/battle/FirstVisit.h"

using namespace Orvanta;

namespace {

class RiverRoad : public FirstVisit {
protected:
    // Old Wen as the second of the line-up.
    static void addTeammate(Value& player) {
        // An id of its own for the second character, entered both among the owned ones and in the
        // line-up, where -1 leaves the third place empty.
        constexpr int kId = 900;
        player["characterEntMap"][std::to_string(kId)] = ValueMap{
            {"infoId", "MASTER_1"}, {"id", kId}, {"title", "Old Wen"}, {"level", 1}, {"starLevel", 1}};
        player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{player["firstRoleId"], Value(kId), Value(-1)};
    }

    // Where the origin of a layer lies in the world, which shows how far the layer has been
    // shifted.
    static float layerX(int layer) { return world().getRender()->convertLayerPosToWorld(layer, {}).x; }
    static bool isInRoom(const char* id) { return isInBattle() && battle().getCurMapId() == id; }
    static bool hasDrops() { return !battle().getDropObjs().empty(); }

    // The last words are spoken before the battle ends, so it must be still open when they appear
    // and lost once the dramas are over.
    void expectDefeatAfter(const std::string& lastWords, Place place = Place::current()) {
        waitFor(textWith(lastWords, place), 200);
        EXPECT_FALSE(battle().getIsEnd());
        sitThroughDramas(place);
        EXPECT_TRUE(battle().getIsEnd());
        EXPECT_FALSE(stageSession().getIsStageSuccess());
    }
};

TEST_F(RiverRoad, TheBridgeHasAnAmbushTwoRoundsAndAFarBank) {
    arriveAt(2);
    sitThroughDramas();
    walkTo(1010);
    wait(0.5f);
    look("ambush");
    EXPECT_TRUE(world().getIsMapLimitState());
    fightUntil([] { return !world().getIsMapLimitState(); });
    waitFor("GOGOGO_AR_NAME");

    fightUntilSeen("Wave 1/2");
    fightUntil([] { return findNpc("tollman"); });
    // The relief belongs to the second round and must not be there during the first.
    EXPECT_FALSE(findNpc("relief"));
    fightUntilSeen("Wave 2/2");
    EXPECT_TRUE(world().getIsMapLimitState());
    fightUntil([&] { return isShown("leftEnemyTip"); }, 5);
    look("an enemy behind");
    fightUntilSeen("The bridge is clear");

    waitUntil([] { return !world().getIsMapLimitState(); });
    walkTo(3000);
    look("goal");
    // Reaching the far bank is not yet the victory; its drama comes first.
    EXPECT_FALSE(battle().getIsPreEnd());
    fightUntilDrama("stage2_victory");
    expectVictory();
}

// A way back ends on the very threshold of the door.
TEST_F(RiverRoad, TheAutomaticFightGoesThroughADoorFromItsThreshold) {
    enterAs("veteran");
    enterStage("stage3");
    fightUntil([] { return isInRoom("3"); });
    wait(1.5f);
    // The door back opens only after the fight in the den. Going through it puts her where the
    // automatic fight has to turn round.
    fightUntil([] { return stageSession().getKillEnemyNameCount("denWolf") > 0; });
    waitUntil([] { return world().getIsDoorLimitCleared(); });
    walkTo(2120);
    waitUntil([] { return isInRoom("2"); });
    tap("autoFightBtn");
    waitUntil([] { return isInRoom("3"); });
}

TEST_F(RiverRoad, ThreeRoomsAreCrossedWithATeammate) {
    arriveAt(3, addTeammate);
    sitThroughDramas();
    EXPECT_FALSE(isShown("slider"));
    const RefPtr<EntityObject> mate = &npc("tmPlayer1");
    walkTo(850);
    EXPECT_GT(hero().getPositionY(), 170);
    // She must have walked far enough for a real shift, since with none the ratios below would
    // hold for any layer.
    EXPECT_LT(layerX(30), -100);
    // Each layer moves in proportion to layer 30. If that one is at -200, the layers 10, 20 and 40
    // belong at -20, -60 and -260, give or take 2.
    for (const auto& [layer, ratio] : {std::pair(10, 0.1f), {20, 0.3f}, {40, 1.3f}})
        EXPECT_NEAR(layerX(layer), ratio * layerX(30), 2) << layer;

    fightUntil([] { return world().getEnemyObjSet().empty(); });
    // Half the health is a value that a fresh hero would not have, so it shows that hers is
    // carried through the door.
    const float hp = hero().getMaxHp() / 2;
    hero().setCurHp(hp);
    fightUntil([] { return isInRoom("2"); });
    EXPECT_EQ(hero().getCurHp(), hp);
    EXPECT_EQ(findNpc("tmPlayer1"), mate);
    waitFor("slider");

    fightUntil([] { return world().getEnemyObjSet().empty(); });
    walkTo(2900);
    waitUntil([] { return world().getIsDoorLimitCleared() && world().getTopHint()->isVisible(); });
    look("the hint above her head");
    tap(world().getTopHint()->getChildren().front());
    waitUntil([] { return isInRoom("3"); }, 30);
    EXPECT_EQ(findNpc("tmPlayer1"), mate);
    EXPECT_FALSE(isShown("slider"));
    expectVictory();
}

TEST_F(RiverRoad, TheDensDoorLeadsBackToTheForestAsItWasLeft) {
    arriveAt(3);
    fightUntil([] { return isInRoom("2"); });
    // Only the address is kept, to see later that the door leads into the same world and not into
    // a new one.
    const GameWorld* forest = &world();
    fightUntil([] { return isInRoom("3"); });
    wait(1.5f);
    fightUntil([] { return stageSession().getKillEnemyNameCount("denWolf") > 0; });
    waitUntil([] { return world().getIsDoorLimitCleared(); });
    walkTo(2120);
    waitUntil([] { return isInRoom("2"); }, 30);
    EXPECT_EQ(&world(), forest);
    EXPECT_TRUE(world().getEnemyObjSet().empty());

    fightUntilSeen("Awoooo!");
    expectVictory();
}

TEST_F(RiverRoad, TheFirstDeathHandsOverAndTheSecondLoses) {
    arriveAt(6, addTeammate);
    sitThroughDramas();
    // Sets the health below zero instead of waiting for a fight to do it.
    hero().setCurHp(-1);
    waitUntil([] { return hero().getEntId() == "MASTER_1"; });
    walkTo(hero().getPositionX() + 200);
    look("Old Wen takes over");
    hero().setCurHp(-1);
    expectDefeatAfter("The map is gone");
}

TEST_F(RiverRoad, TheBannerStrengthensWhoeverTakesOver) {
    arriveAt(7, addTeammate);
    sitThroughDramas();
    hero().setCurHp(-1);
    waitUntil([] { return hero().getEntId() == "MASTER_1"; });
    EXPECT_TRUE(sees("Stronger attacks"));
    // The banner's effect must reach the one who takes over and not end with the one who fell.
    EXPECT_EQ(hero().getAttackProperty().percentValue, 1.25f);
}

TEST_F(RiverRoad, TheForestHasACrateASignAndATreasure) {
    arriveAt(3);
    sitThroughDramas();
    walkTo(800);
    tapAt(onScreen({1080, 240}));
    look("crate");
    const std::size_t coins = battle().getDropObjs().size();
    EXPECT_GT(coins, 0u);
    // The crate is already broken, so a second tap may not yield more coins.
    tapAt(onScreen({1080, 240}));
    EXPECT_EQ(battle().getDropObjs().size(), coins);

    fightUntil([] { return isInRoom("2"); });
    waitFor("No jumping");
    look("no jumping");
    tapAt(Screen::middleOf(find("JumpBtn")));
    EXPECT_FALSE(hero().isInAir());
    walkTo(780);
    touch("AttackBtn");
    // The ban on jumping hangs on these objects: when the last is destroyed, the hint goes and the
    // jump works again.
    waitUntil([] { return world().getFZObjects().empty(); });
    lift();
    waitUntil([&] { return !sees("No jumping"); });
    waitUntil([] { return hero().isInStandByState(); });
    tapHastily("JumpBtn");
    waitUntil([] { return hero().isInAir(); }, 1);

    // Stray blows of the fight around it would open the box before the finger does.
    ASSERT_EQ(world().getTreasureObjs().size(), 1u);
    // The 1 is a key and not a position, as there is just one entry.
    world().getTreasureObjs().at(1)->setIsCanbeHit(false);
    fightUntil([] { return world().getEnemyObjSet().empty() && !hasDrops(); });
    walkTo(1650);
    for (int taps = 0; taps < 3; ++taps) tapAt(onScreen({1750, 280}));
    look("treasure");
    EXPECT_TRUE(hasDrops());
    waitFor("Stronger attacks");
    look("pepper");
    waitUntil([] { return world().getTreasureObjs().empty(); });
}

TEST_F(RiverRoad, TheMillerAsksIsTakenHomeAndThanksADouble) {
    arriveAt(4);
    for (const char* line : {"They drove me out", "Here is all"}) {
        waitFor(textWith(line));
        tapAt({568, 420});
    }
    waitFor("Take his money?");
    look("question");
    tap("Keep it, friend");
    waitFor(textWith("my lucky charm"));
    tapAt({568, 420});
    waitFor("Juqing_Dropbox");
    wait(0.6f);
    look("charm");

    fightUntilDrama("stage4_victory");
    EXPECT_GE(npc("miller").getPositionX(), 2880);
    waitFor(textWith("Home!"));
    look("home");
    // In this scene a double takes her place and she is hidden. After the victory she has to be
    // visible again.
    EXPECT_TRUE(findNpc("fakePlayer"));
    EXPECT_FALSE(hero().isVisible());
    fightUntilSeen("Tea for the road");
    look("reward");
    expectVictory();
    EXPECT_TRUE(hero().isVisible());
}

TEST_F(RiverRoad, TheMillersDeathLoses) {
    arriveAt(4);
    sitThroughDramas();
    npc("miller").setCurHp(1);
    walkTo(1050);
    // The miller has one point of health left and is put in harm's way. She cannot be attacked
    // herself, so that the defeat comes from his death and not from hers.
    npc("miller").setPositionXAutoFixY(1300);
    hero().setIsCanBeAttack(false);
    expectDefeatAfter("I must stay between");
}

TEST_F(RiverRoad, TheCampsStoryIsSkippedAndItsChiefFallsWithHisCourt) {
    arriveAt(5);
    waitFor("Boom! Boom!");
    tap("dramaSkipBtn");
    waitUntil([] { return !isDramaPlaying(); });
    EXPECT_NEAR(onScreen(hero().getPosition()).x, 300, 30);
    EXPECT_FALSE(findNpc("chief_summon0")) << "who waits calls nobody";

    // The two hands come one after the other: the left appears while the right is still unseen,
    // and the right follows within 3.
    fightUntil([] { return npc("leftHand").getIsAppearing(); });
    EXPECT_FALSE(npc("rightHand").isVisible());
    fightUntil([] { return npc("rightHand").getIsAppearing(); }, 3);
    fightUntilDrama("stage5_help");
    waitFor(textWith("Call, and I come"));
    look("Old Wen");

    fightUntil([] { return npc("chief").getIsFirstActivate(); });
    wait(0.5f);
    look("warning");
    waitUntil([] { return world().getIsPause(); });
    EXPECT_TRUE(hasHeard("boss1.mp3"));
    wait(1);
    look("card");
    waitFor(textWith("You have grown"));
    sitThroughDramas();
    EXPECT_TRUE(sees("Chief Ironhorn"));

    tap("HelpBtn1");
    // It is not enough that the aid is there; it has to be seen attacking.
    waitUntil([] {
        return std::ranges::any_of(world().getSelfObjSet(), [](EntityObject* own) {
            return own->getIsAssistEnt() && own->isInAttackState();
        });
    });
    wait(0.5f);
    look("aid");
    // Keeps the chief alive as an object after he has left the world, for the count of his drops
    // at the end.
    const RefPtr<EntityObject> chief = &npc("chief");
    fightUntil([&] { return chief->getIsInBati(); });
    fightUntil([] { return battle().getIsPreEnd(); });
    waitUntil([] { return director().scheduler().getTimeScale() < 1; }, 1);
    look("slow motion");
    // The archer may be gone already. If not, he must no longer be hit by anything, since the
    // court falls with its chief.
    EXPECT_TRUE(!findNpc("courtArcher") || !npc("courtArcher").shouldCheckCollision());
    fightUntilDrama("stage5_victory");
    EXPECT_GT(chief->getStartDropItemNum(), 0);
    // Everything that he dropped has been collected by the time of the victory.
    EXPECT_EQ(chief->getGetDropItemNum(), chief->getStartDropItemNum());
    expectVictory();
}

TEST_F(RiverRoad, AWonStageKeepsItsFightsAndLeavesOutItsStory) {
    enterAfterStage(5);
    openMap();
    enterFromMap(5);
    fightUntil([&] {
        // Looked for at every check of the condition. The failure is noted and the fight goes on,
        // so the drama's name is reported without breaking off.
        if (battle().getChildByName("dramaTalkNode")) ADD_FAILURE() << "talk in " << playingDrama();
        return battle().getIsEnd();
    });
    // Exactly one each: leaving out the story may neither drop a fight nor repeat it.
    for (const char* name : {"sentry", "leftHand", "rightHand", "chief"})
        EXPECT_EQ(stageSession().getKillEnemyNameCount(name), 1) << name;
}

TEST_F(RiverRoad, TheMarshPoisonsAndItsRunnerMustNotArrive) {
    arriveAt(6);
    sitThroughDramas();
    walkTo(720);
    wait(1);
    look("pool");
    EXPECT_TRUE(sees("Green water"));
    EXPECT_LT(hero().getCurHp(), hero().getMaxHp());
    walkTo(950);
    EXPECT_FALSE(sees("Green water"));

    fightUntilSeen("Stop him!");
    waitUntil([] { return npc("runner").getPositionX() > 4000; }, 60);
    // Even this far along the runner has not decided anything. Only his arrival does, with the
    // words that follow.
    EXPECT_FALSE(battle().getIsPreEnd());
    expectDefeatAfter("The map is gone");
}

TEST_F(RiverRoad, ABarrierHelpsToHoldTheTowerUntilTheTimeIsOver) {
    arriveAt(7);
    wait(1);
    tapAt(onScreen(npc("barrier").getPosition() + Vec2(0, 15)));
    waitUntil([] { return static_cast<TrapObject&>(npc("barrier")).getIsOpen(); });
    // Awake, the captain would meet them before it.
    npc("captain").setIsAISleep(true);
    waitUntil([] { return findNpc("wave1Wolf"); });
    wait(6);
    look("barrier");
    // The bandit has to be stopped between the barrier and 300 beyond it.
    EXPECT_NEAR(npc("wave1Bandit").getPositionX(), npc("barrier").getPositionX() + 150, 150);
    npc("captain").setIsAISleep(false);

    fightUntilSeen("Wave 4/4");
    EXPECT_FALSE(battle().getIsPreEnd());
    expectVictory();
    EXPECT_NEAR(stageSession().getStageUseTime(), 45, 3);
}

TEST_F(RiverRoad, ThePassLeadsThroughThreeLooks) {
    arriveAt(8);
    fightUntil([] { return hasHeard("thunder.ogg"); });
    EXPECT_FALSE(world().getEnvObjectByName("bell"));
    // Two changes make three looks. She has to keep her place on the screen through each, and the
    // bell belongs only to the last look.
    for (const char* place : {"The summit", "The far side"}) {
        fightUntil([] { return world().getIsChangingEnv(); });
        const float x = onScreen(hero().getPosition()).x;
        wait(0.8f);
        look(place);
        EXPECT_TRUE(sees(place));
        EXPECT_NEAR(onScreen(hero().getPosition()).x, x, 15);
        waitUntil([] { return !world().getIsChangingEnv(); });
    }
    EXPECT_TRUE(world().getEnvObjectByName("bell"));
    expectVictory();
    EXPECT_EQ(stageSession().getKillEnemyTypeIdCount("RIDER_1"), 1);
}

TEST_F(RiverRoad, WhoLingersOnThePassLoses) {
    arriveAt(8);
    sitThroughDramas();
    // She does nothing at all here; the time alone brings the defeat.
    expectDefeatAfter("The mountain wins");
}

TEST_F(RiverRoad, TheLakeIsWalkedRoundBothWaysWithoutAJump) {
    arriveAt(9);
    sitThroughDramas();
    const auto cross = [&](const char* arrow, float seconds) {
        touch(arrow);
        Vec2 before = onScreen(hero().getPosition());
        // Goes frame by frame, because a jump at the seam would be over before a later look. The
        // exchange stores the new place and hands back the old, so each step is measured against
        // the one before and must stay under 40.
        for (const double end = now() + seconds; now() < end; nextFrame())
            ASSERT_LT(onScreen(hero().getPosition())
                          .distance(std::exchange(before, onScreen(hero().getPosition()))),
                      40);
        lift();
        look(arrow);
    };
    // The lake is a ring of 4544, so 5000 is the same place as 456. A negative position would stay
    // negative here and fail the next check, which expects her to reappear at the upper end.
    const auto placeOnRing = [] { return std::fmod(hero().getPositionX(), 4544.0f); };
    cross("leftArrow", 2.5f);
    EXPECT_GT(placeOnRing(), 3600);
    cross("rightArrow", 3);
    EXPECT_LT(placeOnRing(), 800);

    fightUntilSeen("Ironhorn pays better");
    expectVictory();
}

TEST_F(RiverRoad, TheFortressIsDefendedBySpikesALogAndAKeg) {
    arriveAt(10);
    sitThroughDramas();
    walkTo(720);
    // The spikes both hurt her and throw her up.
    waitUntil([] { return hero().getCurHp() < hero().getMaxHp() && hero().isInAir(); });
    look("spikes");
    fightUntilSeen("Behind you!");
    fightUntil([] { return findNpc("log") && npc("log").getPositionX() > 900; });
    look("log");
    fightUntil([] { return !findNpc("wallArcher") && !findNpc("wallBandit"); });
    // The fight may have set off the keg already. Otherwise she first goes to its left, so that
    // the last steps lead to the right and she strikes towards it.
    if (findNpc("keg")) {
        walkTo(1450);
        walkTo(1560);
        hold("AttackBtn", 0.5f);
        waitUntil([] { return !findNpc("keg"); });
    }

    fightUntil([] { return isInRoom("2"); });
    tapAt(onScreen(npc("prisoner").getCenter()));
    waitFor("Help me!");
    fightUntilSeen("this side of it");
    look("chief");
    expectVictory();
}

}  // namespace
