#include "battle/ui/results/ResultLayer.h"
#include "battle/world/scene/BattleDarkness.h"
#include "battle/world/scene/BattleTalks.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "journeys/battle/OwnStage.h"
#include "journeys/support/Town.h"

using namespace Orvanta;

namespace {

using Staging = OwnStage;

TEST_F(Staging, ALineNamesTheHeroAndNeedsNoSpeaker) {
    play("");
    hero().setNickName("Swift");
    playDrama(R"(world.dramaTalk("nobody", "%s, 100%d %s", "", "no") waitInput)");
    waitFor("Swift, 100%d %s");
    EXPECT_FALSE(isShown("talkArm"));
}

TEST_F(Staging, ALongLineStaysInItsBar) {
    std::string line = "Whoever wants to cross the river road";
    while (line.size() < 200) line += " and the bridge";
    play("");
    playDrama(R"(world.addCover(0.1) holdOn:0.2 world.dramaTalk("player", ")" + line +
              R"(", "", "no") waitInput)");
    waitFor(line);
    look("long line");
    const Node& shown = *find("dramaTalkNode").getChildren().front();
    const float below = shown.getPositionY() - shown.getContentSize().height / 2;
    EXPECT_GE(below, 5);
    EXPECT_LE(below + shown.getContentSize().height, 85);
}

TEST_F(Staging, AQuestionLeadsToItsBranchAndASecondCoverReplacesTheFirst) {
    put("data/drama/yes.txt", R"(world.showNoticeBoard("He nods", 5) holdOn:0)");
    put("data/drama/no.txt",
        R"(world.showNoticeBoard("He frowns", 5) holdOn:0 world.delCover(0.1) holdOn:0.2)");
    play("");
    const std::size_t children = battle().getChildrenCount();
    playDrama(R"(world.addCover(0.1) holdOn:0.2 world.addCover(0.1) holdOn:0.2
                 world.showChoose("data/drama/yes.txt,data/drama/no.txt", "Pay him@Refuse"))");
    tap("Refuse");
    waitFor("He frowns");
    wait(1);
    look("notice");
    EXPECT_TRUE(isShown("AttackBtn"));
    EXPECT_EQ(battle().getChildrenCount(), children);
}

TEST_F(Staging, ACoverThatIsStillToComeGoesWithTheOthers) {
    play("");
    playDrama("world.stageDarkInSlow() holdOn:0.5 world.stageDarkOutSlow() holdOn:0");
    wait(3);
    EXPECT_TRUE(isShown("AttackBtn"));
}

TEST_F(Staging, APauseHoldsTheEntranceOfABossWithItsDrama) {
    put("data/drama/boss.txt", "world.addCover(0.1) holdOn:1 world.delCover(0.1) holdOn:0.2");
    play(wolf("boss", 700, "isBoss='yes'",
              "<enterParam appearType='8' isShowNotice='yes' showDoneMovieFile='data/drama/boss.txt'/>"));
    tap("PauseBtn");
    wait(8);
    tap("Button_resume");
    waitUntil(isDramaPlaying);
    sitThroughDramas();
}

TEST_F(Staging, NoGuideAsksAFallenHeroForAnything) {
    becomeNewcomer();
    play("");
    kill("player");
    battle().checkAndShowGuide("data/drama/guide_skill1.txt");
    EXPECT_FALSE(isDramaPlaying());
    waitUntil([] { return countOnFrame<ResultLayer>() == 1; }, 20);
}

TEST_F(Staging, ASkipTakesAnOpenQuestionAlong) {
    play("");
    playDrama(R"(dramaManager.setDramaCanSkip("yes") holdOn:0 world.showChoose("a,b", "Pay him@Refuse"))");
    waitFor("Refuse");
    tap("dramaSkipBtn");
    EXPECT_FALSE(sees("Refuse"));
}

TEST_F(Staging, ASkipKeepsWhatTheStoryWouldHaveChangedInTheBattle) {
    play(wolf("late", 900, "", "<enterParam activateType='5'/>") + wolf("guide", 700) + wolf("scout", 1200));
    playDrama(R"(world.setCameraScale(1.5, 200, 0.1, "player") holdOn:0.2
                 dramaManager.setDramaCanSkip("yes") holdOn:0 world.dramaTalk("player", "Hear me", "", "no") waitInput
                 guide.moveTo(1000, 1) holdOn:3 scout.moveTo(9000, 1) holdOn:3
                 world.dramaTalk("guide", "I hear", "", "no") waitInput
                 worldGuide.waitEvent("never") late.setActivate() holdOn:0 world.resumeCameraScale(0.2) holdOn:1
                 world.win() holdOn:0)");
    waitFor("Hear me");
    tap("dramaSkipBtn");
    waitUntil([] { return !isDramaPlaying(); }, 4);
    EXPECT_TRUE(npc("late").getIsFirstActivate());
    EXPECT_EQ(npc("guide").getPositionX(), 1000);
    EXPECT_NEAR(npc("scout").getPositionX(), world().getWorldMaxLogicPos(), 10);
    EXPECT_EQ(battle().getWorldLayer()->getScale(), 1);
    EXPECT_TRUE(isDecided());
    EXPECT_FALSE(sees("I hear"));
}

// What it still places counts from the screen.
TEST_F(Staging, ASkipLeavesHeroAndCameraWhereTheStoryWould) {
    struct Outcome {
        float x, limit, scale;
    };
    const auto watch = [this](float secondsUntilSkip) {
        play(wolf("wolf", 2000));
        playDrama(R"(world.moveCameraToObj("wolf", 0.5, 0.5) holdOn:0.6
                     world.setCameraScale(1.5, 200, 3, "wolf") holdOn:0.3
                     dramaManager.setDramaCanSkip("yes") holdOn:0 world.dramaTalk("wolf", "Grr", "", "no") waitInput
                     world.delayTime() holdOn:3
                     world.setCameraScale(1, 200, 0.8, "wolf") holdOn:1
                     world.moveCameraToObj("player", 0.3, 3) holdOn:3.1
                     world.setObjToScreenPos("player", 0.4) holdOn:0
                     world.enterMapLimitByRelativePos(100, 1100, 99, 0) holdOn:0.2)");
        waitFor("Grr");
        if (secondsUntilSkip > 0) tapAt({568, 320});
        const double end = now() + secondsUntilSkip;
        waitUntil([end] { return !isDramaPlaying() || now() >= end; });
        if (isDramaPlaying()) tap("dramaSkipBtn");
        waitUntil([] { return !isDramaPlaying(); });
        return Outcome{hero().getPositionX(), world().getMinLimitPosa(),
                       battle().getWorldLayer()->getScale()};
    };
    const Outcome told = watch(9);
    EXPECT_LT(told.x, 700);
    EXPECT_EQ(told.scale, 1);
    // During the talk, and while the camera is on its way.
    for (const float seconds : {0.0f, 4.5f}) {
        const Outcome skipped = watch(seconds);
        EXPECT_NEAR(skipped.x, told.x, 5) << seconds;
        EXPECT_NEAR(skipped.limit, told.limit, 5) << seconds;
        EXPECT_EQ(skipped.scale, 1) << seconds;
    }
}

TEST_F(Staging, ASkipLeadsWhoeverWalksToTheEndOfHisWay) {
    for (const float secondsUntilSkip : {0.3f, 1.5f, 5.0f, 30.0f}) {
        play(wolf("guide", 700) + wolf("scout", 1900));
        playDrama(R"(dramaManager.setDramaCanSkip("yes") holdOn:0 scout.moveBy(-1200, 1) holdOn:0
                     guide.moveBy(300, 1) holdOn:4 guide.moveBy(200, 1) holdOn:4
                     scout.moveBy(100, 1) holdOn:0 guide.moveBy(-400, 1) holdOn:5)");
        const double end = now() + secondsUntilSkip;
        waitUntil([end] { return !isDramaPlaying() || now() >= end; }, 40);
        if (isDramaPlaying()) tap("dramaSkipBtn");
        waitUntil([] { return !isDramaPlaying(); });
        EXPECT_NEAR(npc("guide").getPositionX(), 800, 20) << secondsUntilSkip;
        EXPECT_NEAR(npc("scout").getPositionX(), 800, 20) << secondsUntilSkip;
    }
}

TEST_F(Staging, ADramaGoesOnAfterASkillThatIsKnown) {
    play("");
    ASSERT_GE(record().getCurSkillUnlockIdx(), 1);
    playDrama(R"(worldGuide.unlockSkillBtnByIdx(1) holdOn:0 worldGuide.waitEvent("unlockSkillBtnOk"))");
    waitUntil([] { return !isDramaPlaying(); });
}

TEST_F(Staging, ARelativeLimitCountsFromTheScreensEdge) {
    play("");
    walkTo(1500);
    wait(3);
    const float x = hero().getPositionX();
    const float edge = world().getRender()->convertWorldPosToLayer(kRoadLayer, {}).x;
    ASSERT_GT(edge, 500);
    playDrama("world.enterMapLimitByRelativePos(100, 1000, 99, 0) holdOn:0");
    waitUntil([] { return world().getIsMapLimitState() && !isDramaPlaying(); });
    wait(1);
    EXPECT_NEAR(world().getMinLimitPosa(), edge + 100, 1);
    EXPECT_NEAR(world().getMaxLimitPosa(), edge + 1000, 1);
    EXPECT_EQ(hero().getPositionX(), x);
}

TEST_F(Staging, ALineThatWaitsForAVoiceWhichNeverComesEndsWithItsMouth) {
    play("");
    playDrama(R"(world.dramaTalk("player", "Who is there", "", "yes"))");
    wait(2.8f);
    EXPECT_TRUE(isDramaPlaying());
    wait(0.5f);
    EXPECT_FALSE(isDramaPlaying());
}

TEST_F(Staging, ADoublePlaysThePlayersPartAmongFiguresThatTheDramaBrings) {
    play("");
    playDrama(R"(world.addEntToWorld("NOBODY", "ghost", 500, 1, 1, 1, "", "", 1, -1, 0, 0) holdOn:0
                 world.addEntToWorld("WOLF_1", "pet", 700, 1, 1, 1, "", "", 0, -1, 0, 0) holdOn:0
                 world.setMainPlayerMode("ASSA_1") holdOn:0
                 player.setPosition(600) holdOn:0 realPlayer.setPosition(400) holdOn:0
                 world.getAReward("Gold_Coin:10", "A gift") waitInput)");
    waitFor(textWith("A gift"));
    look("alert");
    EXPECT_EQ(findNpc("ghost"), nullptr);
    EXPECT_EQ(npc("pet").getPositionY(), world().getLandHeight(700));
    EXPECT_NEAR(npc("fakePlayer").getPositionX(), 600, 1);
    EXPECT_NEAR(hero().getPositionX(), 400, 1);

    sitThroughDramas();
    tapAt({568, 500});
    EXPECT_FALSE(sees("A gift"));
    EXPECT_TRUE(hero().isVisible());
}

TEST_F(Staging, WhomADramaBringsIsMadeAsTheMapsOwn) {
    play("");
    const AddEntityParam param{
        .id = "WOLF_1", .name = "late", .posX = 700, .collisionResis = 1, .isBoss = true, .groupId = "pack"};
    const EntityObject& late = *battle().addEntityByParam(param);
    EXPECT_TRUE(late.getIsBoss() && !late.getIsCanbeThrough());
    EXPECT_EQ(late.getGroupId(), "pack");
    EXPECT_EQ(late.getCurLev(), hero().getCurLev());
}

TEST_F(Staging, WhoIsHeldByADramaShowsWhenHisTimeHasCome) {
    play("");
    playDrama(R"(world.addEntToWorld("WOLF_1", "pet", 700, 1, 1, 1, "", "", 1, 5, 0, 7) holdOn:0.5
                 pet.setActivate() holdOn:0.5)");
    wait(0.3f);
    EXPECT_FALSE(npc("pet").isVisible());
    waitUntil([] { return npc("pet").isVisible(); });
}

TEST_F(Staging, ATalkWindowSlidesInAndTheNextTakesItsPlace) {
    play("");
    BattleTalks::Portrait speaker{"UI/FightUI/Animation/Talk.csb", {150, 100}, {2, 2}, "Talk"};
    battle().talks().interactionTalk("Who goes there?", {0, 0, 0}, speaker);
    waitFor("Who goes there?");
    speaker.position.x = 980;
    speaker.fromRight = true;
    battle().talks().interactionTalk("A friend.", {0, 0, 0}, speaker);
    wait(1);
    look("window");
    EXPECT_FALSE(sees("Who goes there?"));
    EXPECT_EQ(find("talkArm").getPositionX(), 980);
    battle().talks().endInteractionTalk();
    EXPECT_FALSE(sees("A friend."));
}

TEST_F(Staging, TimedDarknessLiftsByItself) {
    play(wolf("wolf", 700));
    const std::size_t children = battle().getChildrenCount();
    battle().showScreenDarkUnderEntityWithTime(200, 1);
    wait(0.5f);
    look("under the fighters");
    EXPECT_TRUE(battle().getIsDarkUnderEntity());
    EXPECT_EQ(npc("wolf").getGlobalZOrder(), 610);
    battle().showScreenDarkUnderEntityWithTime(200, 1);
    wait(0.7f);
    EXPECT_EQ(npc("wolf").getGlobalZOrder(), 610);
    battle().darkness().showScreenDarkMaskWithTime(100, 0.5f);
    wait(0.7f);
    EXPECT_FALSE(battle().getIsDarkUnderEntity());
    EXPECT_EQ(hero().getGlobalZOrder(), 380);
    EXPECT_EQ(battle().getChildrenCount(), children);
}

TEST_F(Staging, FightersStayAboveTheDarknessBesideABurst) {
    play("");
    for (const float duration : {1.0f, 6.0f}) {
        battle().showScreenDarkUnderEntityWithTime(130, duration);
        hero().castSpBurstSkill();
        wait(1.5f);
        look("burst");
        EXPECT_EQ(hero().getGlobalZOrder(), 610) << duration;
        waitUntil([] { return !world().isInBurstMode(); });
        EXPECT_EQ(hero().getGlobalZOrder(), battle().getIsDarkUnderEntity() ? 610 : 380);
        waitUntil([] { return !battle().getIsDarkUnderEntity(); });
        EXPECT_EQ(hero().getGlobalZOrder(), 380);
    }
}

TEST_F(Staging, ATriggerHearsOfEachCrossingButWaitsForABusyHero) {
    put("data/trigger/area.lua",
        "function OnEnterTrigger() setGlobalVar('n', getGlobalVar('n') + 1) end "
        "function OnExitTrigger() setGlobalVar('n', getGlobalVar('n') + 10) end");
    play(
        "</entity><trigger><info fileName='area' posX='500' posY='0' width='300' "
        "height='900'/></trigger><entity>");
    const auto crossings = [] { return LuaScriptEngine::getInstance()->getGlobalVar("n"); };
    walkTo(600);
    wait(0.5f);
    EXPECT_EQ(crossings(), 1);
    walkTo(900);
    EXPECT_EQ(crossings(), 11);

    tapHastily("JumpBtn");
    hero().setPositionX(700, false);
    wait(0.1f);
    EXPECT_EQ(crossings(), 11);
    hero().setPositionX(760, false);
    wait(0.1f);
    EXPECT_EQ(crossings(), 12);
}

TEST_F(Staging, AHubKeepsItsScriptsThroughABattle) {
    LuaScriptEngine& scripts = *LuaScriptEngine::getInstance();
    for (const char* file : {"data/trigger/hub.lua", "data/trigger/fight.lua"})
        put(file, "function OnWorldEnter() end");
    scripts.loadScript("data/trigger/hub.lua");
    play("");
    scripts.loadScript("data/trigger/fight.lua");
    play("");
    EXPECT_TRUE(scripts.checkScriptIDOK("data/trigger/hub.lua", OnWorldEnter));
    EXPECT_FALSE(scripts.checkScriptIDOK("data/trigger/fight.lua", OnWorldEnter));
}

TEST_F(Staging, NoDramaOfTheTownHoldsTheControlsOfABattle) {
    waitForTown();
    for (int i = 0; i < 2; ++i) playDrama(R"(worldGuide.waitEventFree("never"))");
    DramaManager::getGlobalDramaManager()->m_dramaEndCallback = [] { FAIL() << "a lesson counts as done"; };
    wait(1);
    play(wolf("wolf", 1900));
    const float start = hero().getPositionX();
    walkTo(start + 200);
    EXPECT_GE(hero().getPositionX(), start + 200);
}

// Before there is a map, and a hero.
TEST_F(Staging, AStagesScriptBeginsWithItsDrama) {
    put("data/trigger/own.lua", "playMovie('data/drama/opening.txt')");
    put("data/drama/opening.txt",
        R"(world.delayTime() holdOn:0.1 world.dramaTalk("player", "Hear me", "", "no") waitInput)");
    waitForTown();
    playDrama(R"(worldGuide.waitEventFree("never"))");
    play("");
    waitFor("Hear me");
    sitThroughDramas();
    const float start = hero().getPositionX();
    walkTo(start + 200);
    EXPECT_GE(hero().getPositionX(), start + 200);
}

// Its button ends the step, and begins the battle at once.
TEST_F(Staging, ALessonThatLeadsIntoABattleCounts) {
    waitForTown();
    playDrama(R"(worldGuide.guideWait() waitInput worldGuide.setGuideCompleted("guide_lesson") holdOn:0)");
    wait(0.3f);
    DramaManager::getGlobalDramaManager()->onUserPress();
    play("");
    EXPECT_TRUE(record().getIsCompletedByGuideId("guide_lesson"));
}

TEST_F(Staging, AnAidTurnsToTheEnemiesAndCastsOnce) {
    const int aidId = chooseAid();
    play(wolf("left", 150));
    EXPECT_EQ(battle().summonAssistEnt(999), nullptr);
    const RefPtr<EntityObject> aid = battle().summonAssistEnt(aidId);
    ASSERT_TRUE(aid);
    EXPECT_EQ(aid->getPositionX(), hero().getPositionX() + 100);
    EXPECT_EQ(aid->getCurFaceDir(), LogicDir::Left);
    EXPECT_FALSE(aid->isVisible());
    waitUntil([&] { return aid->isInAttackState(); });
    look("aid");
    EXPECT_TRUE(aid->isVisible());
    waitUntil([&] { return aid->getIsDie(); });

    hero().setFaceDir(LogicDir::Left);
    EXPECT_EQ(battle().summonAssistEntByInfoId("aid_MASTER_1")->getPositionX(), hero().getPositionX() - 100);
}

}  // namespace
