#include "battle/actors/field/FZObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/InOutHintUI.h"
#include "battle/ui/hints/InOutTopHint.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/CollisionHelper.h"
#include "config/ConfigDataManager.h"
#include "core/text/TimeTexts.h"
#include "engine/scene/Layer.h"
#include "journeys/world/OwnMap.h"
#include "record/StringDefine.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

constexpr int kNoJumpEffect = 211;

class Maps : public OwnMap {
protected:
    void strike() {
        tap("AttackBtn");
        wait(0.8f);
    }
};

TEST_F(Maps, ADoorIsShutUntilItsKeeperIsDeadAndARoomWithTwoDoorsStaysAsItWasLeft) {
    put("data/trigger/room.lua", R"(
        function OnWorldEnter() setIsNeedShowGogogoAr(true) end
        function OnDoorLimitClear() setGlobalVar("clears", getGlobalVar("clears") + 1) end)");
    enter(
        "town_gate",
        R"(<trigger worldTriggerFile="room"/><entity><param id="WOLF_1" name="keeper" posX="1700" isLimitDoor="yes"/></entity>)",
        R"(<door><info name="a" fromMapId="1" toMapId="3" isHide="yes" fromPosX="400" fromPosY="150" toPosX="1900"/>
                   <info name="b" fromMapId="1" toMapId="2" fromSrc="texture/map/door.png" fromPosX="900" fromPosY="150" toPosX="1900" toPosY="150"/></door>)");
    const GameWorld* first = &world();
    const Node& door = *world().getDoorHints().at("b");
    walkTo(1000);
    wait(1);
    look("shut door");
    tapAt(find("enterance").convertToWorldSpaceAR({}));
    EXPECT_EQ(&world(), first);
    EXPECT_EQ(door.getColor(), Color3B(50, 50, 50));

    fightUntil([] { return world().getEntityByName("keeper")->getIsDying(); });
    waitFor("GOGOGO_AR_NAME");
    look("go");
    EXPECT_EQ(door.getColor(), Color3B());
    EXPECT_EQ(scriptVar("clears"), 1);
    wait(2);

    walkTo(1100);
    waitForBattle();
    EXPECT_EQ(battle().getCurMapId(), "2");
    walkTo(1850);
    walkTo(2000);
    waitForBattle();
    EXPECT_EQ(&world(), first);
    EXPECT_TRUE(world().getEnemyObjSet().empty());
    wait(1);
    EXPECT_EQ(world().getTopHint()->getColor(), Color3B());
    look("back again");
}

TEST_F(Maps, WhoComesOutOfADoorGoesOnAndBackThroughItFromItsLeft) {
    enter("town_gate", "",
          R"(<door><info name="a" fromMapId="1" toMapId="2" fromPosX="900" toPosX="700"/></door>)");
    const auto isIn = [](const char* map) { return battle().getCurMapId() == map; };
    walkTo(1000);
    waitForBattle();
    for (const auto& [map, door] : {std::pair("2", 700.0f), {"1", 900}}) {
        for (const float x : {door + 100, door + 500, door + 60}) {
            walkTo(x);
            wait(0.5f);
            ASSERT_TRUE(isIn(map)) << x;
        }
        look("beside the door");
        walkTo(door - 50);
        EXPECT_TRUE(isIn(map));
        walkTo(door + 100);
        waitUntil([&] { return !isIn(map); });
        waitForBattle();
    }
}

TEST_F(Maps, ADoorToTheLeftOfTheStartLeadsOutOnceItsKeeperIsDead) {
    enter("town_gate", "<entity>" + wolf("keeper", 900, "isLimitDoor='yes'") + "</entity>",
          R"(<door><info name="a" fromMapId="1" toMapId="2" fromPosX="200"/></door>)");
    wait(1);
    EXPECT_EQ(battle().getCurMapId(), "1");
    kill("keeper");
    waitUntil([] { return battle().getCurMapId() == "2"; });
}

TEST_F(Maps, TheAutomaticFightFindsItsWayOutOfARoomWithOneDoor) {
    enter("town_gate", "", R"(<door><info name="a" fromMapId="1" toMapId="2" fromPosX="900"/></door>)");
    tap("autoFightBtn");
    for (const char* map : {"2", "1", "2"}) waitUntil([&] { return battle().getCurMapId() == map; }, 60);
}

TEST_F(Maps, WhoLiesInWaitIsStillHiddenWhenThePlayerComesBack) {
    enter("town_gate", "<entity>" +
                           wolf("lurker", 2000, "", "<enterParam activateType='5' appearType='1'/>") +
                           wolf("stray", 1800) + "</entity>");
    for (const char* room : {"2", "1"}) {
        stageSession().changeToWorld(room, 400, nullptr, false);
        waitForBattle();
    }
    EXPECT_FALSE(npc("lurker").isVisible());
    EXPECT_TRUE(npc("stray").isVisible());
}

TEST_F(Maps, NoDoorIsPassedWhileAnAidIsInTheField) {
    chooseAid(2);
    enter(
        "town_gate", "",
        R"(<door><info name="a" fromMapId="1" toMapId="2" fromPosX="340" fromPosY="150" toPosX="1900"/></door>)");
    tapHastily("HelpBtn3");
    touch("rightArrow");
    waitUntil([] { return hero().getPositionX() > 360; });
    lift();
    touchAt(find("enterance").convertToWorldSpaceAR({}));
    lift();
    EXPECT_TRUE(battle().getOperateLayer()->isAssistInField());
    EXPECT_EQ(battle().getCurMapId(), "1");
    waitUntil([] { return battle().getCurMapId() == "2"; });
}

TEST_F(Maps, WhoWhirlsThroughADoorStandsStillBehindIt) {
    enter(
        "town_gate", "",
        R"(<door><info name="a" fromMapId="1" toMapId="2" fromPosX="380" fromPosY="150" toPosX="1900"/></door>)");
    tapHastily("SkillBtn_1/btn");
    touch("rightArrow");
    waitUntil([] { return battle().getCurMapId() == "2"; });
    lift();
    EXPECT_TRUE(hero().isInAttackState());
    waitForBattle();
    wait(3);
    EXPECT_TRUE(hero().isInStandByState());
}

TEST_F(Maps, ADramaThatPassesADoorIsPlayedToItsEndFirst) {
    enter(
        "town_gate", "",
        R"(<door><info name="a" fromMapId="1" toMapId="2" fromPosX="340" fromPosY="150" toPosX="1900"/></door>)");
    playDrama("player.moveTo(500, 1) holdOn:2 world.delayTime() waitInput");
    wait(4);
    EXPECT_EQ(battle().getCurMapId(), "1");
    sitThroughDramas();
    waitUntil([] { return battle().getCurMapId() == "2"; });
}

TEST_F(Maps, TheTownHasFirefliesByNightOnly) {
    for (const auto& [hour, weather] : {std::pair(12, "clear"), {22, "fireflies"}}) {
        skipTime(getTimeAtTotay(hour, 0, 0) + 24 * 3600 - static_cast<double>(engine::now()));
        logInAgain();
        wait(3);
        look(weather);
        EXPECT_EQ(MainTownScene::getSelf()->getCurUseWeatherId(), weather);
    }
}

TEST_F(Maps, ASpawnPointClosesTheScreenUntilItsEnemiesAreDead) {
    put("data/entityGroup/pack.xml", R"(<group><entity><param id="WOLF_1" name="kind"/></entity></group>)");
    enter("forest_path", "", R"(<spawnGroupMapping>
        <info id="1" groupFile="pack" spawnPoint="1000" spawnNum="3" spawnDx="100" spawnLev="2"/>
        <info id="2" groupFile="pack" spawnPoint="400" spawnNum="1"/></spawnGroupMapping>)");
    walkTo(950);
    EXPECT_TRUE(world().getEnemyObjSet().empty());
    walkTo(1030);
    wait(1);
    look("ambush");
    for (auto [name, x] : std::vector<std::pair<const char*, float>>{
             {"spawn_1000_1", 1100}, {"spawn_1000_2", 800}, {"spawn_1000_3", 1300}})
        EXPECT_EQ(world().getEntityByName(name)->getPositionX(), x) << name;
    EXPECT_TRUE(world().getIsMapLimitState());
    EXPECT_NEAR(world().getMaxLimitPosa() - world().getMinLimitPosa(), 1136, 1);

    fightUntil([] { return !world().getIsMapLimitState(); });
    wait(4);
    EXPECT_TRUE(world().getEnemyObjSet().empty());
}

TEST_F(Maps, EachLimitWaitsForWhomItsScriptCalls) {
    AddEntityParam late{.id = "WOLF_1", .name = "late", .posX = 900, .level = 1, .campType = 1};
    late.isLimitPos = true;
    ConfigDataManager::getInstance()->m_entityParamsMap["late"].entities = {late};
    put("data/trigger/room.lua", R"(function OnLimitClear()
        setGlobalVar("clears", getGlobalVar("clears") + 1)
        if getGlobalVar("clears") % 2 == 1 then addEntityByGroupId("late") end
    end)");
    enter("town_gate", R"(<trigger worldTriggerFile="room"/>)");
    for (const int clears : {2, 4}) {
        world().enterMapLimitState(0, 1200, 0, 0);
        wait(2);
        ASSERT_TRUE(world().getIsMapLimitState());
        kill("late");
        waitUntil([] { return !world().getIsMapLimitState(); });
        EXPECT_EQ(scriptVar("clears"), clears);
        waitUntil([] { return !findNpc("late"); });
    }
}

TEST_F(Maps, NobodyIsSentOnBeforeTheStorysEnd) {
    enter("town_gate", "");
    world().setIsNeedShowGogogoAr(true);
    world().enterMapLimitState(0, 1200, 0, 0);
    playDrama("world.delayTime() waitInput");
    waitUntil([] { return !world().getIsMapLimitState(); });
    wait(1);
    EXPECT_FALSE(isShown("GOGOGO_AR_NAME"));
    sitThroughDramas();
    waitFor("GOGOGO_AR_NAME");
}

TEST_F(Maps, ACrateDropsTheBellAnswersItsThirdRingAndASignForbidsJumpingUntilItIsBroken) {
    enter("forest_path", R"(<fz><info desc="No jump" buffId=")" + std::to_string(kNoJumpEffect) + R"(">
        <envEle type="1" logicName="sign" layerTag="30" posX="1000" posY="196" isCanbeHit="yes" isCanbeThrough="no"/></info></fz>)");
    for (int ring = 1; ring <= 3; ++ring) {
        EXPECT_TRUE(battle().getDropObjs().empty());
        tapAt(onScreen({640, 290}));
    }
    EXPECT_FALSE(battle().getDropObjs().empty());
    look("bell");

    EXPECT_TRUE(hero().checkIdIsInBuffGroup(kNoJumpEffect));
    walkTo(850);
    for (int blow = 0; blow < 3; ++blow) strike();
    waitUntil([] { return world().getFZObjects().empty(); });
    EXPECT_FALSE(hero().checkIdIsInBuffGroup(kNoJumpEffect));
    tapHastily("JumpBtn");
    waitUntil([] { return hero().isInAir(); }, 1);

    waitUntil([] { return battle().getDropObjs().empty(); });
    walkTo(1350);
    strike();
    look("crate");
    EXPECT_FALSE(battle().getDropObjs().empty());
}

TEST_F(Maps, AStormGivesWayToSnowWithACrossFade) {
    put("data/trigger/pass.lua", R"(function OnEnterTrigger()
        if getGlobalVar("climbed") == 0 then changeEnv("data/map/snow_peak.xml") end
        setGlobalVar("climbed", 1)
    end)");
    enter("storm_pass", R"(<trigger><info fileName="pass" posX="1200" width="100" height="900"/></trigger>
                           <entity><param id="WOLF_1" name="far" posX="3000"/></entity>)");
    walkTo(1000);
    look("storm");
    touch("rightArrow");
    waitUntil([] { return world().getIsChangingEnv(); });
    lift();
    const float x = onScreen(hero().getPosition()).x;
    wait(0.8f);
    look("cross-fade");
    EXPECT_NEAR(onScreen(hero().getPosition()).x, x, 15);
    waitUntil([] { return !world().getIsChangingEnv(); });
    walkTo(1500);
    look("snow");
    EXPECT_EQ(hero().getPositionY(), 190);
}

TEST_F(Maps, ABossIsAnnouncedAndTheWorldStandsStillUnderItsCard) {
    enter("bandit_camp", R"(<entity><param id="CHIEF_1" name="chief" posX="1200" isBoss="yes">
        <enterParam activateType="1" activatePos="450" appearType="8" showActName="Appear" isShowNotice="yes"/></param></entity>)");
    const auto areDramasHeld = [] { return DramaManager::getGlobalDramaManager()->m_isPauseUpdate; };
    walkTo(800);
    wait(0.4f);
    look("warning");
    waitUntil(areDramasHeld);
    wait(1);
    look("card");
    EXPECT_TRUE(world().getIsPause());
    EXPECT_EQ(hero().getUpdateTimeScale(), 0);
    wait(1.1f);
    EXPECT_FALSE(world().getIsPause() || areDramasHeld());
    EXPECT_EQ(hero().getUpdateTimeScale(), 1);

    world().playSpeedLine(1);
    world().showGuidePointArm(500, 150);
    wait(0.5f);
    look("speed lines and marker");
    world().showDinggeNotice(nullptr, "Left", "");
    enterStage("proving");
    wait(0.5f);
    EXPECT_FALSE(areDramasHeld());
}

TEST_F(Maps, ABurstHoldsAllButItsCasterAndMayLetThePlayerChooseTargets) {
    enter("river_road", R"(<entity><param id="BANDIT_1" name="bandit" posX="800" level="90"/></entity>)");
    BurstSkillInfo burst =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(hero().getEntId())->burst;
    burst.burstSkillMode = static_cast<int>(BurstSkillMode::ChooseTargets);
    burst.pauseTime = 2;
    burst.bgExistTime = 3;
    const EntityObject& bandit = *world().getEntityByName("bandit");
    world().enterBurstMode(burst, &hero());
    wait(burst.bgShowDelayTime + 0.3f);
    look("cut-in");
    EXPECT_TRUE(bandit.getIsPaused() && !hero().getIsPaused() && !hero().getIsCanBeAttack());
    EXPECT_FALSE(isShown("JumpBtn"));

    for (int taps = 0; taps < 2; ++taps) tapAt(onScreen(bandit.getCenter()));
    look("light flow");
    EXPECT_EQ(world().getBurstTargetSet().size(), 1u);
    EXPECT_FLOAT_EQ(battle().getWorldLayer()->getScale(), burst.scale);

    waitUntil([] { return !world().isInBurstMode(); });
    wait(burst.exitScaleTime + 0.1f);
    EXPECT_TRUE(!bandit.getIsPaused() && hero().getIsCanBeAttack() && isShown("JumpBtn"));
    EXPECT_TRUE(world().getBurstTargetSet().empty());
    EXPECT_EQ(battle().getWorldLayer()->getScale(), 1);
}

TEST_F(Maps, ADoubleStandsInForThePlayerAndAWorldEffectGoesByItsWholeKey) {
    constexpr int kStrength = 102;
    enter("ring_arena", "");
    world().setMovieMainPlayerMode(hero().getEntId());
    wait(0.2f);
    EXPECT_FALSE(hero().isVisible());
    EXPECT_EQ(world().getEntityByName(StringDefine::WORLD_FAKE_PLAYER_NAME)->getPositionX(),
              hero().getPositionX());
    world().cancelMovieMainPlayerMode();
    EXPECT_TRUE(hero().isVisible() && !world().getEntityByName(StringDefine::WORLD_FAKE_PLAYER_NAME));

    world().addWorldEffect("drum", kStrength);
    world().removeWorldEffect("drum");
    wait(0.2f);
    look("ring");
    EXPECT_TRUE(hero().checkIdIsInBuffGroup(kStrength));
    world().removeWorldEffect("drum" + hero().getName());
    EXPECT_FALSE(hero().checkIdIsInBuffGroup(kStrength));
}

TEST_F(Maps, BoxesMeetAcrossTheSeamOfARing) {
    enter("ring_arena", "");
    const auto meet = [](float one, float other) {
        Rect oneBox(one, 0, 100, 100), otherBox(other, 0, 100, 100);
        return CollisionHelper::hasCollisionOfTwoBox(oneBox, otherBox);
    };
    const float start = world().getRingMin(), end = world().getRingMax();
    EXPECT_TRUE(meet(start - 50, end - 120));
    EXPECT_TRUE(meet(start + 20, end - 50));
    EXPECT_FALSE(meet(start - 50, end - 160));
    world().setIsRing(false);
    EXPECT_FALSE(meet(start - 50, end - 120));
}

}  // namespace
}  // namespace Orvanta
