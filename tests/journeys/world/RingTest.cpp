#include "battle/ui/hints/InOutHintUI.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "journeys/world/OwnMap.h"

namespace Orvanta {
namespace {

// On a map whose ends join the hero may have gone round any number of times, and finds each place all the
// same.
class Ring : public OwnMap {
protected:
    // At the start of the map, and with it in sight on both sides.
    void enterRing(const std::string& logic, const std::string& more = "") {
        enter("ring_arena", logic, more);
        wait(3);
    }

    void enterShortRing(const std::string& logic, const std::string& more = "") {
        std::string map =
            replaceAllStr(FileUtils::instance().readFile("data/map/ring_arena.xml"), "4544", "2272");
        const std::size_t road = map.find("<road>"), end = map.find("</road>");
        put("data/map/short.xml",
            map.replace(road, end - road,
                        R"(<road><info posX="0" posY="150"/><info posX="2273" posY="150"/>)"));
        enter("short", logic, more);
    }

    static bool isOnScreen(const Node& node) {
        const float x = onScreen(node.getPosition()).x;
        return x > 0 && x < 1136;
    }
};

TEST_F(Ring, AGoalIsReachedFromEitherSideAndAcrossTheSeam) {
    for (const char* arrow : {"rightArrow", "leftArrow"}) {
        enterRing("", R"(<winFailed><info type="1" mapId="1" posX="800" width="100" height="900"/>
                         <info type="1" mapId="1" posX="4444" width="200" height="900"/></winFailed>)");
        EXPECT_FALSE(isDecided());
        touch(arrow);
        waitUntil(isDecided, 3);
        lift();
    }
}

TEST_F(Ring, ADoorIsSeenOfferedAndPassed) {
    enterRing(
        "",
        R"(<door><info name="a" fromMapId="1" toMapId="2" fromSrc="texture/map/door.png" fromPosX="700" fromPosY="170" toPosX="1900"/></door>)");
    EXPECT_TRUE(isOnScreen(*world().getDoorHints().at("a")));
    look("door");
    walkTo(720);
    waitUntil([] { return battle().getCurMapId() == "2"; });
}

TEST_F(Ring, ASpawnPointWaitsUntilItIsPassedAndClosesTheScreenThere) {
    put("data/entityGroup/pack.xml", R"(<group><entity><param id="WOLF_1" name="kind"/></entity></group>)");
    enterRing("", R"(<spawnGroupMapping>
        <info id="1" groupFile="pack" spawnNum="2" spawnDx="100" spawnPoint="1000"/>
        <info id="1" groupFile="pack" spawnNum="2" spawnDx="100" spawnPoint="4000"/></spawnGroupMapping>)");
    for (const auto& [point, side] : {std::pair(1000.0f, 1.0f), {4000, -1}}) {
        walkTo(point - 50 * side);
        EXPECT_TRUE(world().getEnemyObjSet().empty());
        walkTo(point + 30 * side);
        wait(1);
        look("ambush");
        ASSERT_EQ(world().getEnemyObjSet().size(), 2u);
        EXPECT_TRUE(isOnScreen(hero()) && world().getIsMapLimitState());
        for (EntityObject* wolf : world().getEnemyObjSet()) {
            EXPECT_TRUE(isOnScreen(*wolf));
            wolf->setCurHp(-1);
        }
        waitUntil([] { return !world().getIsMapLimitState() && world().getEnemyObjSet().empty(); });
    }
}

TEST_F(Ring, ALimitHoldsTheHeroWhereItLiesUntilItsEnemyIsDead) {
    put("data/trigger/room.lua", R"(
        function OnWorldEnter() enterMapLimitState(0, 1200, 0, 0) end
        function OnLimitClear() setGlobalVar("clears", getGlobalVar("clears") + 1) end)");
    enterRing(
        R"(<trigger worldTriggerFile="room"/><entity><param id="WOLF_1" name="keeper" posX="900" isLimitPos="yes"/></entity>)");
    for (const char* arrow : {"leftArrow", "rightArrow"}) {
        touch(arrow);
        for (const double end = now() + 4; now() < end; nextFrame()) ASSERT_TRUE(isOnScreen(hero()));
        lift();
        look(arrow);
    }
    EXPECT_EQ(scriptVar("clears"), 0);
    EXPECT_TRUE(isOnScreen(npc("keeper")));
    kill("keeper");
    waitUntil([] { return !world().getIsMapLimitState(); });
    EXPECT_EQ(scriptVar("clears"), 1);
}

TEST_F(Ring, ALimitThatCountsFromTheScreensEdgeHasItsWidthInEachRound) {
    enterRing("");
    for (const float place : {300, 2200, 4400, 100}) {
        walkTo(place);
        playDrama("world.enterMapLimitByRelativePos(-100, 1200, 99, 0) holdOn:0");
        waitUntil([] { return world().getIsMapLimitState(); });
        EXPECT_NEAR(onScreen({world().getMinLimitPosa(), 0}).x, -100, 20) << place;
        EXPECT_NEAR(onScreen({world().getMaxLimitPosa(), 0}).x, 1200, 20) << place;
        waitUntil([] { return !isDramaPlaying(); });
        world().exitMapLimitState();
    }
}

TEST_F(Ring, ALogRollsAcrossTheSeam) {
    enterRing("<entity><param id='TRAP_LOG' name='log' posX='4500' posY='150' campType='2'/></entity>");
    waitUntil([] { return hero().getCurHp() < hero().getMaxHp(); });
}

TEST_F(Ring, OfTwoScreensKeepsWhoeverIsInSightWhereHeIs) {
    enterShortRing("<entity>" + wolf("wolf", 1500) + "</entity>");
    for (const float place : {1700, 1000, 300, 2000}) {
        walkTo(place);
        float former = onScreen(npc("wolf").getPosition()).x;
        for (int frame = 0; frame < 30; ++frame) {
            nextFrame();
            const float x = onScreen(npc("wolf").getPosition()).x;
            ASSERT_TRUE(std::abs(x - former) < 60 || !isOnScreen(npc("wolf"))) << place;
            former = x;
        }
    }
}

TEST_F(Ring, OfTwoScreensHasDoors) {
    enterShortRing(
        "", R"(<door><info name="a" fromMapId="1" toMapId="2" fromPosX="2100" toPosX="1900"/></door>)");
    walkTo(1000);
    walkTo(2130);
    waitUntil([] { return battle().getCurMapId() == "2"; });
}

TEST_F(Ring, WhatCanBeHitStandsThereOnce) {
    constexpr char kCrate[] =
        R"(<envObj><info type="0" fileName="texture/map/crate.png" layerTag="30" posX="400" posY="150"
                         anchorY="0" logicName="crate" isCanbeHit="yes"/>)";
    put("data/map/crated.xml",
        replaceAllStr(FileUtils::instance().readFile("data/map/ring_arena.xml"), "<envObj>", kCrate));
    enter("crated", "");
    wait(3);
    for (const float place : {300, 4450, 300}) {
        walkTo(place);
        look("crate");
        int inSight = 0;
        for (const auto& object : world().getEnvObjectsOfLayer(kRoadLayer))
            if (object->getName() == "crate") inSight += isOnScreen(*object) ? 1 : 10;
        EXPECT_EQ(inSight, 1) << place;
    }
}

TEST_F(Ring, ALimitAcrossTheSeamStaysWhereItIsWhenTheSceneryChanges) {
    enterRing("<entity>" + wolf("keeper", 4500, "isLimitPos='yes'") + "</entity>");
    world().enterMapLimitState(3900, 5100, 0, 0);
    wait(3);
    const float x = onScreen(hero().getPosition()).x;
    world().changeEnv("data/map/frozen_lake.xml");
    waitUntil([] { return !world().getIsChangingEnv(); });
    wait(0.1f);
    EXPECT_NEAR(onScreen(hero().getPosition()).x, x, 30);
    EXPECT_TRUE(isOnScreen(npc("keeper")));
}

TEST_F(Ring, ADramaGivesTheCameraBackWhenItHasShownTheSeam) {
    enterRing("<entity>" + wolf("wolf", 1900) + "</entity>");
    walkTo(1500);
    playDrama(R"(world.storeObjPos("camera") holdOn:0 world.moveCameraToObj("wolf", 0.5, 0.5) holdOn:1
                 world.restoreObjPos() holdOn:0.1)");
    waitUntil([] { return !isDramaPlaying(); });
    wait(0.1f);
    EXPECT_TRUE(isOnScreen(hero()));
}

TEST_F(Ring, WhoeverADramaSendsSomewhereTakesTheShorterWay) {
    enterRing("<entity>" + wolf("wolf", 4300) + "</entity>");
    playDrama("wolf.moveTo(100, 1) holdOn:2");
    waitUntil([] { return !isDramaPlaying(); });
    EXPECT_TRUE(isOnScreen(npc("wolf")));
    EXPECT_NEAR(world().placeOf(npc("wolf").getPositionX()), 100, 20);
}

}  // namespace
}  // namespace Orvanta
