/*
 * Checks how a battle comes to its result: which condition decides it, what may still delay the
 * result layer, and that a decision once made is not turned round. The tests write small stages,
 * dramas and scripts, bring the decision about with kill or by moving somebody, and read the end
 * through waitForResult. Between the decision (isDecided) and the layer lies a stretch of time,
 * and most tests put a drama, a script, a pause, a second death or a substitute into it.
 */
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/results/ResultLayer.h"
#include "battle/world/scene/BattleParty.h"
#include "core/widgets/HpStrip.h"
#include "journeys/battle/OwnStage.h"

using namespace Orvanta;

namespace {

class Outcome : public OwnStage {
protected:
    // Whether it is a victory.
    bool waitForResult(Place place = Place::current()) {
        // The further wait before counting lets a second result layer show itself, so each caller
        // also checks that the result comes exactly once. The success flag is read last, when the
        // layer is there.
        waitUntil([] { return countOnFrame<ResultLayer>() > 0; }, 20, place);
        wait(3);
        EXPECT_EQ(countOnFrame<ResultLayer>(), 1);
        return stageSession().getIsStageSuccess();
    }

    // The name under which the teammate is found in the world.
    static constexpr const char* kMate = "tmPlayer1";

    // Somebody comes along into all fights from now on.
    void bringTeammate() {
        // Roles 1 and 2 make the line-up and the third place stays empty, so there is one
        // substitute and no more. The change comes with a login, therefore the tests call this
        // before play.
        logInWith([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, 2, -1}; });
    }

    // A chief who comes when he is called, with a warning, a card and a drama.
    void playAgainstAChief() {
        put("data/drama/chief.txt", "world.addCover(0.1) holdOn:3 world.delCover(0.1) holdOn:0.2");
        // Activation type 5 keeps him waiting until a test calls setIsActivateEvent(true) on him.
        // The drama holds for 3, long enough to be met while it plays.
        play(
            "<param id='CHIEF_1' name='chief' posX='800' isBoss='yes'><enterParam activateType='5' "
            "appearType='8' showActName='Appear' isShowNotice='yes' showDinggeTime='0.8' "
            "showDoneMovieFile='data/drama/chief.txt'/></param>");
    }

    void goToMap(const std::string& mapId) {
        // The session changes the map directly, so the stage needs no door for it.
        stageSession().changeToWorld(mapId, 400, nullptr, false);
        waitForBattle();
    }
};

// At a power of 1000 a gap of 100 gives 0.11 in either direction, and a gap of 500 already gives
// 0.95. Larger gaps, such as 999 or 8000, add nothing to that. A suggestion of 0 gives 0 and not
// the upper limit.
TEST(PowerFix, FollowsTheGapToTheSuggestedPowerUpToAHalf) {
    for (const auto& [power, suggested, percent] :
         std::vector<std::tuple<int, int, float>>{{1000, 900, 0.11f},
                                                  {1000, 500, 0.95f},
                                                  {1000, 1, 0.95f},
                                                  {1000, 1000, 0},
                                                  {1000, 1100, -0.11f},
                                                  {1000, 9000, -0.95f},
                                                  {1000, 0, 0},
                                                  {0, 100, -0.95f}})
        EXPECT_NEAR(BattleParty::getPowerFixPercent(power, suggested), percent, 1e-5)
            << power << " " << suggested;
}

// The stage's script is missing throughout: the result comes all the same.
TEST_F(Outcome, EachConditionEndsTheStageWhenItIsMetAndNoSooner) {
    // The condition holds the attributes of one info element, meet does what fulfils it, and isWin
    // is the result expected then.
    struct Case {
        std::string condition;
        bool isWin;
        std::function<void()> meet;
    };
    // The area begins at x 600 and is 100 wide. The 650 of moveIn lies inside, while the wolves
    // start outside at 900 and 1000.
    const std::string area = " mapId='0' posX='600' posY='0' width='100' height='900'";
    // One death must not be enough where two are asked for, whether by count, by a list of names
    // or by group. So the battle has to be still open some time after the first.
    const auto killBoth = [&] {
        kill("b");
        wait(3);
        EXPECT_FALSE(isDecided());
        kill("a");
    };
    const auto killOne = [&] { kill("a"); };
    const auto moveIn = [&] { npc("a").setPositionXAutoFixY(650); };
    // With winOrFailed='1' the same event loses the stage instead of winning it. The cases with a
    // time have nothing to do in meet: the 4 run out while waitForResult waits.
    for (const Case& c :
         std::vector<Case>{{"type='1'" + area, true, [&] { touch("rightArrow"), wait(2), lift(); }},
                           {"type='2' npcName='a'", true, killOne},
                           {"type='2' npcName='a' winOrFailed='1'", false, killOne},
                           {"type='3' npcName='a'" + area, true, moveIn},
                           {"type='3' npcName='a' winOrFailed='1'" + area, false, moveIn},
                           {"type='4' npcTypeId='WOLF_1' count='2'", true, killBoth},
                           {"type='5' time='4'", true, [] {}},
                           {"type='5' time='4' winOrFailed='1'", false, [] {}},
                           {"type='6' npcName='a,b'", true, killBoth},
                           {"type='7' npcName='pack'", true, killBoth},
                           {"type='8'", false, [&] { kill("player"); }}}) {
        SCOPED_TRACE(c.condition);
        // The second condition asks for map 1, which nobody enters here. It stays unmet and must
        // not keep the first one from deciding.
        play(wolf("a", 900, "groupId='pack'") + wolf("b", 1000, "groupId='pack'"),
             "<info " + c.condition + "/><info type='1' mapId='1' width='2000' height='900'/>");
        // Shows that nothing is decided before meet. With the 0.3 that play waits, this stays well
        // below the time of 4.
        wait(1);
        EXPECT_FALSE(isDecided());
        c.meet();
        EXPECT_EQ(waitForResult(), c.isWin);
    }
}

TEST_F(Outcome, AGoalThatIsJumpedIntoCountsAtTheLanding) {
    // The area starts at a height of 200, so she stands below it and only the jump takes her in.
    play("", "<info type='1' mapId='0' posX='0' posY='200' width='900' height='900'/>");
    tapHastily("JumpBtn");
    // In the air the victory is merely remembered for the landing, hence the battle counts as
    // undecided on the next line.
    waitUntil([] { return battle().getIsWinOnStandBy(); });
    EXPECT_FALSE(isDecided());
    EXPECT_TRUE(waitForResult());
}

TEST_F(Outcome, AScriptHoldsTheResultBackUntilItIsDone) {
    // The function does nothing, but its presence is enough: the battle then waits for
    // doStageDoneScriptCallback.
    put("data/trigger/own.lua", "function OnStageSucceed() end");
    play(wolf("a", 900), "<info type='6' npcName='a'/>");
    kill("a");
    wait(8);
    EXPECT_EQ(countOnFrame<ResultLayer>(), 0);
    battle().doStageDoneScriptCallback();
    // A second call must not bring a second result, which the count in waitForResult would show.
    battle().doStageDoneScriptCallback();
    EXPECT_TRUE(waitForResult());

    // The same script is still in place, but it has no function for a defeat, so the defeat has
    // nothing to wait for.
    play("");
    kill("player");
    EXPECT_FALSE(waitForResult());
}

TEST_F(Outcome, AScriptThatBreaksOffHoldsNothingBack) {
    // The script defines no slip, so both functions break off with an error and never report that
    // they are done. The result has to come in spite of it, for the victory as for the defeat.
    put("data/trigger/own.lua", "function OnStageSucceed() slip() end function OnStageFailed() slip() end");
    for (const std::string dying : {"a", "player"}) {
        play(wolf("a", 900), "<info type='6' npcName='a'/>");
        kill(dying);
        EXPECT_EQ(waitForResult(), dying == "a");
    }
}

TEST_F(Outcome, WhoFallsAfterTheDecidingBlowStillWins) {
    play(wolf("boss", 900), "<info type='2' npcName='boss'/>");
    kill("boss");
    // Her death has to fall between the decision and the result layer. Any earlier it would be a
    // defeat of its own.
    waitUntil(isDecided);
    kill("player");
    EXPECT_TRUE(waitForResult());
}

TEST_F(Outcome, WhatIsWonInTheAirIsNotLostBeforeTheLanding) {
    // Both wolves have the same goal, but the arrival of the first wins and that of the second
    // loses.
    const std::string arrives = "<info type='3' mapId='0' posX='600' width='100' height='900' npcName=";
    for (const bool isFallDeadly : {false, true}) {
        play(wolf("a", 900) + wolf("b", 1000), arrives + "'a'/>" + arrives + "'b' winOrFailed='1'/>");
        tapHastily("JumpBtn");
        waitUntil([] { return hero().isInAir(); });
        npc("a").setPositionXAutoFixY(650);
        // The victory is noted now and waits for her landing. The opposite reason comes into this
        // gap, once as the second wolf's arrival and once as her own death.
        waitUntil([] { return battle().getIsUpdateWinListener(); });
        isFallDeadly ? kill("player") : npc("b").setPositionXAutoFixY(650);
        EXPECT_TRUE(waitForResult()) << isFallDeadly;
    }
}

TEST_F(Outcome, WhoIsGoneWhenADramaEndsStillDecidesTheStage) {
    for (const std::string setting : {"0", "1"}) {
        play(wolf("a", 900), "<info type='2' npcName='a' winOrFailed='" + setting + "'/>");
        // This drama waits for input and does not end by itself, so the death falls wholly within
        // it.
        playDrama("world.delayTime() waitInput");
        kill("a");
        // The wolf must be gone from the world, not just dead: the condition is then judged after
        // the drama without him.
        waitUntil([] { return !findNpc("a"); });
        EXPECT_FALSE(isDecided());
        sitThroughDramas();
        EXPECT_EQ(waitForResult(), setting == "0") << setting;
    }
    // The last round was a defeat. Getting up takes the decision back, and the old death must not
    // decide the stage a second time.
    hero().reborn(nullptr);
    wait(3);
    EXPECT_FALSE(isDecided());
}

TEST_F(Outcome, TheResultWaitsForEveryDramaBeforeIt) {
    put("data/trigger/own.lua",
        "function OnStageSucceed() playMovie('data/drama/end.txt') playGuideMovie('guide_end.txt') end");
    put("data/drama/end.txt", "world.delayTime() waitInput");
    play(wolf("boss", 900), "<info type='2' npcName='boss'/>");
    kill("boss");
    waitUntil(isDecided);
    // This one starts before the script's drama, which has to queue behind it. The order is thus
    // own, end, result.
    playDrama("world.delayTime() holdOn:4");
    waitUntil([] { return playingDrama() == "end"; });
    // The script's drama waits for input, so however long this lasts, the result may not appear
    // over it.
    wait(5);
    EXPECT_EQ(countOnFrame<ResultLayer>(), 0);
    sitThroughDramas();
    EXPECT_TRUE(waitForResult());
}

TEST_F(Outcome, AMissingDramaHoldsNoResultBack) {
    put("data/drama/end.txt", "world.delayTime() waitInput");
    // First the missing drama is all that the script plays, then another follows it. In the second
    // round the missing one must be passed over without swallowing its successor.
    for (const std::string next : {"", "playMovie('data/drama/end.txt')"}) {
        put("data/trigger/own.lua",
            "function OnStageSucceed() playMovie('data/drama/none.txt') " + next + " end");
        play(wolf("boss", 900), "<info type='2' npcName='boss'/>");
        kill("boss");
        if (!next.empty()) {
            waitUntil([] { return playingDrama() == "end"; });
            wait(5);
            EXPECT_EQ(countOnFrame<ResultLayer>(), 0);
            sitThroughDramas();
        }
        EXPECT_TRUE(waitForResult());
    }
}

// Also in a stage without a script, and when the drama itself has decided the battle.
TEST_F(Outcome, TheStoryOfTheDecidingDeathComesBeforeTheResult) {
    put("data/drama/tale.txt", "world.addCover(0.1) holdOn:4 world.delCover(0.1) holdOn:0.2");
    put("data/trigger/tale.lua",
        "local isTold = false function OnGroupEnemyDie(id, dead, size) if isTold then return end "
        "isTold = true playMovie('data/drama/tale.txt') end");
    // These are the types that a single death can fulfil. The condition below carries name, type
    // id and count together, so that one text serves all four.
    for (const std::string type : {"2", "4", "6", "7"}) {
        SCOPED_TRACE(type);
        const std::string name = "tale" + type;
        // Writes both files, which the next two calls replace: the map gets a trigger script, and
        // the stage loses its stageScriptFile.
        writeStage(name, "");
        put("data/map/" + name + ".xml", "<logic><entity>" + wolf("a", 900, "groupId='a'") +
                                             "</entity><trigger worldTriggerFile='tale'/></logic>");
        put("data/stage/" + name + ".xml",
            "<stage><simpleInfo enterMapId='0'/><mapMapping><info id='0' mapFile='town_gate' logicFile='" +
                name + "'/></mapMapping><winFailed><info type='" + type +
                "' npcName='a' npcTypeId='WOLF_1' count='1'/></winFailed></stage>");
        enterStage(name);
        kill("a");
        waitUntil(isDramaPlaying);
        // Stops when the drama ends or when a result shows over it, whichever is first. No layer
        // on the next line therefore means that the story was told to its end.
        waitUntil([] { return !isDramaPlaying() || countOnFrame<ResultLayer>() > 0; });
        EXPECT_EQ(countOnFrame<ResultLayer>(), 0);
        EXPECT_TRUE(waitForResult());
    }
    for (const std::string order : {"win", "lose"}) {
        play("");
        // The drama decides the battle with its first command and then holds for 4. At 3.5 it is
        // still playing, so there must be no layer yet.
        playDrama("world." + order + "() holdOn:4");
        wait(3.5f);
        EXPECT_EQ(countOnFrame<ResultLayer>(), 0) << order;
        EXPECT_EQ(waitForResult(), order == "win");
    }
}

TEST_F(Outcome, NothingElseBeginsOverADefeat) {
    // Three different points of the chief's entrance, each cut short by her death.
    for (const float moment : {0.5f, 1.4f, 2.2f}) {
        SCOPED_TRACE(moment);
        playAgainstAChief();
        npc("chief").setIsActivateEvent(true);
        wait(moment);
        kill("player");
        wait(0.1f);
        // A limit that is asked for after the death must not take hold either; the checks after
        // the result look for it along with the drama and the boss's strip.
        world().enterMapLimitState(0, 1000, 0, 0);
        EXPECT_FALSE(waitForResult());
        wait(3);
        EXPECT_FALSE(isDramaPlaying() || world().getIsMapLimitState());
        EXPECT_FALSE(battle().getBossHpStrip()->isVisible());
    }
}

TEST_F(Outcome, ASecondReasonAddsNothingToADefeat) {
    for (const bool hasTeammate : {false, true}) {
        if (hasTeammate) bringTeammate();
        play(wolf("guarded", 900), "<info type='2' npcName='guarded' winOrFailed='1'/>");
        // Without a teammate the stage is already lost by this death. With one, her fall would
        // only call the substitute, and the call of lose below comes in between. Either way one
        // single defeat must result.
        kill(hasTeammate ? "player" : "guarded");
        wait(0.6f);
        battle().lose("", true, "");
        EXPECT_FALSE(waitForResult());
        EXPECT_TRUE(battle().getIsEnd());
    }
}

TEST_F(Outcome, APauseHoldsADefeatByTimeBack) {
    play("", "<info type='5' time='4' winOrFailed='1'/>");
    waitUntil(isDecided);
    // The defeat is decided but not yet shown. The pause has to stop the way to the result layer,
    // which goes on after resuming.
    tap("PauseBtn");
    wait(5);
    EXPECT_EQ(countOnFrame<ResultLayer>(), 0);
    tap("Button_resume");
    EXPECT_FALSE(waitForResult());
}

TEST_F(Outcome, AGuideEndsWithTheBattleThatItExplains) {
    becomeNewcomer();
    play("");
    battle().checkAndShowGuide("data/drama/guide_attack.txt");
    waitUntil(isDramaPlaying);
    wait(0.5f);
    // Nobody answers the guide, so it is still open at the defeat. The battle has to close it, or
    // it would stand before the result.
    battle().lose("", false, "");
    EXPECT_FALSE(waitForResult());
    EXPECT_FALSE(isDramaPlaying());
}

TEST_F(Outcome, WhatAFallHeldBackBeginsWithTheSubstitute) {
    bringTeammate();
    playAgainstAChief();
    npc("chief").setIsActivateEvent(true);
    wait(1.4f);
    kill("player");
    wait(0.1f);
    // She has fallen and the teammate has not taken over yet. The limit is not refused as after a
    // defeat but kept: it is absent shortly afterwards and begins once the substitute stands.
    world().enterMapLimitState(0, 1000, 99, 0);
    wait(0.5f);
    EXPECT_FALSE(world().getIsMapLimitState());
    waitUntil([] { return !isDecided(); });
    waitUntil([] { return world().getIsMapLimitState(); });
    // The chief's drama was held back in the same way and follows now.
    waitUntil([] { return playingDrama() == "chief"; });
    sitThroughDramas();
    EXPECT_TRUE(isShown("AttackBtn"));
}

TEST_F(Outcome, ASubstituteHasTheControlsThoughTheBarsWentBefore) {
    bringTeammate();
    play("");
    // The drama is short and still runs when she falls, so its end and the change to the
    // substitute come close together. The controls have to be back after both.
    playDrama("world.addCover(0.1) holdOn:0.3 world.delCover(0.5) holdOn:0");
    wait(0.1f);
    kill("player");
    waitUntil(isDecided);
    waitUntil([] { return !isDecided(); });
    EXPECT_TRUE(isShown("AttackBtn"));
}

TEST_F(Outcome, ADropThatNobodyCountsHoldsNoVictoryBack) {
    play("<param id='VILLAGER_1' name='boss' posX='900'/>", "<info type='2' npcName='boss'/>");
    kill("boss");
    waitUntil(isDecided);
    // The coins are left lying, as the next line makes sure, and the result must come
    // nevertheless.
    hero().dropItem("Gold_Coin:10", DropItemEffect::Plain, false);
    EXPECT_FALSE(battle().getDropObjs().empty());
    EXPECT_TRUE(waitForResult());
}

TEST_F(Outcome, NoDoorLeadsOutOfABattleThatIsWon) {
    play(wolf("boss", 900), "<info type='2' npcName='boss'/>",
         "<door><info name='a' fromMapId='0' toMapId='1' fromPosX='450' fromPosY='150' "
         "toPosX='1900'/></door>");
    // The door's sign has to be there before the fight is decided, since it is tapped right
    // afterwards.
    waitFor("enterance");
    kill("boss");
    waitUntil(isDecided);
    tapAt(find("enterance").convertToWorldSpaceAR({}));
    EXPECT_TRUE(waitForResult());
    EXPECT_EQ(battle().getCurMapId(), "0");
}

TEST_F(Outcome, NoDropTurnsADefeatIntoAVictory) {
    play(wolf("guarded", 900), "<info type='2' npcName='guarded' winOrFailed='1'/>");
    kill("guarded");
    waitUntil(isDecided);
    // Both flags ask the battle to look at a victory again, though it is already lost.
    battle().setIsProtectDeadDropWin(true);
    battle().setIsUpdateWinListener(true);
    EXPECT_FALSE(waitForResult());
}

TEST_F(Outcome, ATeammateComesAlongAndTakesOverOnce) {
    bringTeammate();
    play("");
    // The references keep the teammate and the first world alive over the change of map, so that
    // both can be looked at afterwards.
    const RefPtr<EntityObject> mate = &npc(kMate);
    const RefPtr<GameWorld> first = &world();
    first->setAllUpdateTimeScaleWithTime(0.3f, 0.2f);
    goToMap("1");
    // Both must be back at 1, which makes 2: the slow motion of the world they left may not cling
    // to them.
    EXPECT_EQ(hero().getUpdateTimeScale() + mate->getUpdateTimeScale(), 2);
    EXPECT_EQ(findNpc(kMate), mate);
    EXPECT_EQ(first->getNPCByName(kMate), nullptr);

    kill("player");
    // The same object becomes the hero, not a copy of it.
    waitUntil([&] { return &hero() == mate; });
    EXPECT_FALSE(isDecided());
    look("substitution");
    walkTo(900);
    // The line-up has nobody left, so the second fall loses.
    kill("player");
    EXPECT_FALSE(waitForResult());
}

TEST_F(Outcome, ATeammatesBurstWaitsForTheHeros) {
    bringTeammate();
    play(wolf("a", 900));
    hero().castSpBurstSkill();
    wait(1);
    npc(kMate).setCurSp(100);
    npc(kMate).castSpBurstSkill();
    // Still the full 100, so the cast was refused and cost nothing while the hero's burst was
    // running.
    EXPECT_EQ(npc(kMate).getCurSp(), 100);
    waitUntil([] { return !world().isInBurstMode(); });
    EXPECT_TRUE(isShown("AttackBtn") && !world().getIsPauseLogic());
}

TEST_F(Outcome, ATeammateWhoStayedInAnotherMapCannotTakeOver) {
    bringTeammate();
    // The hint points to a place in map 0, so its slider is expected there and must vanish in map
    // 1.
    play("", "", "<posHint><info hasHint='yes' targetMap='0' targetPos='2000'/></posHint>");
    EXPECT_TRUE(isShown("slider"));
    goToMap("1");
    EXPECT_FALSE(isShown("slider"));
    goToMap("0");
    EXPECT_TRUE(isShown("slider"));
    // After the way there and back the teammate is not in this map, so her fall finds no
    // substitute and loses at once.
    EXPECT_EQ(findNpc(kMate), nullptr);
    kill("player");
    EXPECT_FALSE(waitForResult());
}

}  // namespace
