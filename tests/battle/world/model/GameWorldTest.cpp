/*
 * Builds small worlds from XML strings or map files, steps them frame by frame and checks how
 * entities, waves, limits, timers, pauses and scenery changes behave together. Scripts report back
 * through global variables, which the tests read to see how often a callback ran and with what
 * values. Many checks come in pairs just before and just after a time limit, so the run lengths
 * belong to the expectations. Building again replaces the current world, and references into the
 * old one stay usable only while something else keeps it alive.
 */
#include "battle/world/WorldTest.h"
#include "battle/world/files/WorldIO.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "config/ConfigDataManager.h"

namespace Orvanta {
namespace {

class GameWorldTest : public WorldTest {
protected:
    void buildScripted(const std::string& script) {
        // The script has to be in place before the build, since the trigger names it as room and
        // the world looks for it under that name.
        put("data/trigger/room.lua", script);
        build(kFlatRoad, R"(<trigger worldTriggerFile="room"/>)");
    }
    EntityObject& addKeeper(const std::string& name, float x) {
        AddEntityParam keeper = enemyAt(name, x);
        // This flag makes an enemy count for a map limit; without it the limit ignores the enemy.
        keeper.isLimitPos = true;
        return add(keeper);
    }
    // Dying and dead are separate states, and an entity in either one no longer counts as alive.
    static bool isAlive(const EntityObject& entity) { return !entity.getIsDying() && !entity.getIsDie(); }
};

TEST_F(GameWorldTest, TheKindOfAppearanceDecidesWhereAnEntityWaitsAndWhetherItShows) {
    struct Case {
        int appearType;
        bool isVisible;
        float y;
    };
    build();
    // The entity asks for y 400 each time. Types 2, 6 and 7 keep that height while 0, 1 and 8 end
    // at 100, and 1, 2 and 8 start out hidden.
    for (const Case& c : std::vector<Case>{{0, true, 100},
                                           {1, false, 100},
                                           {2, false, 400},
                                           {6, true, 400},
                                           {7, true, 400},
                                           {8, false, 100}}) {
        AddEntityParam param = enemyAt("bandit", 500);
        param.posY = 400;
        param.enterParam.appearType = c.appearType;
        const EntityObject& entity = *world->createEntityByParam(param);
        EXPECT_EQ(std::pair(entity.isVisible(), entity.getPositionY()), std::pair(c.isVisible, c.y))
            << c.appearType;
    }
}

TEST_F(GameWorldTest, TheQueueBringsOneEntityAFrameAndPassesOverUnknownOnes) {
    build();
    AddEntityParam extra = enemyAt("extra", 300);
    // Despite camp 0 this background figure is counted in the enemy set, which is why the last
    // count is 2.
    extra.campType = 0;
    extra.isBgNpc = true;
    world->addSummonEntityParamToCache("witch", {.id = "NOBODY", .name = "ghost"});
    world->addSummonEntityParamToCache("witch", enemyAt("imp", 200));
    world->addEntityParamToCache(extra);
    // Two frames yield only the imp: the unknown id adds nobody and does not hold up the queue
    // behind it.
    step(2);
    EXPECT_EQ(world->getEnemyObjSet().size(), 1u);
    EXPECT_EQ(world->getCurSummonObjSize("witch"), 1);
    world->pauseGame(true);
    // The queue stands still in a pause, so five frames add nobody and the first frame after
    // resuming brings the extra one.
    step(5);
    EXPECT_EQ(world->getEnemyObjSet().size(), 1u);
    world->resumeGame();
    step();
    EXPECT_EQ(world->getEnemyObjSet().size(), 2u);
}

TEST_F(GameWorldTest, WhoMovesToAnotherWorldIsNoLongerTheFormersToEnd) {
    build();
    EntityObject& player = addPlayer(500);
    AddEntityParam param = enemyAt("friend", 600);
    param.campType = 0;
    EntityObject& companion = add(param);
    // Keeps the first world alive while the second is built, so both exist when the entities move
    // over.
    RefPtr<GameWorld> former = world;
    build();
    world->addPlayer(&player);
    world->addFriend(&companion);
    EXPECT_TRUE(former->getSelfObjSet().empty());
    EXPECT_FALSE(former->getPlayer());
    // Destroying the old world must leave the companion alone: it still has a state and belongs to
    // the new world two frames later.
    former = nullptr;
    step(2);
    EXPECT_TRUE(companion.getCurState() && companion.getCurWorld() == world);
}

TEST_F(GameWorldTest, ABossTakesItsSummonsAndItsGroupAlongAndTheDeadAreRemoved) {
    // Packs both counts into one number: two dead out of two gives 2 * 10 + 2 = 22.
    buildScripted(R"(function OnGroupEnemyDie(group, dead, all) setGlobalVar(group, dead * 10 + all) end)");
    addPlayer(200);
    AddEntityParam param = enemyAt("guard", 900);
    param.groupId = "gang";
    add(param);
    // The boss reuses the guard's parameters and so shares the group gang, while the stranger has
    // no part in it.
    param.name = "boss";
    param.isBoss = true;
    EntityObject& boss = add(param);
    const EntityObject& stranger = add(enemyAt("stranger", 700));
    world->addSummonEntityParamToCache("boss", enemyAt("imp", 800));
    run(0.5f);
    EXPECT_TRUE(world->getIsInBossFight());
    EXPECT_EQ(scriptVar("gang"), 0);

    boss.tryDieBehavior();
    step(3);
    // The imp is looked up and dereferenced here, so after three frames it must be dying but not
    // yet removed.
    EXPECT_FALSE(isAlive(*world->getEntityByName("imp")));
    for (int frame = 0; frame < 400; ++frame) {
        step();
        // Checked on each of the 400 frames, because removing the bodies must not call the script
        // again with smaller counts.
        ASSERT_EQ(scriptVar("gang"), 22) << frame;
    }
    EXPECT_EQ(world->getEnemyObjSet().size(), 1u);
    EXPECT_EQ(world->getEnemyObjSet().front(), &stranger);
    EXPECT_EQ(world->getCurSummonObjSize("boss"), 0);
    EXPECT_FALSE(world->getIsInBossFight());
}

TEST_F(GameWorldTest, ALimitIsHeldByItsOwnEnemiesInsideItAndWaitsForLateOnes) {
    buildScripted(R"(function OnLimitClear() setGlobalVar("clears", getGlobalVar("clears") + 1) end)");
    AddEntityParam late = enemyAt("late", 900);
    late.isLimitPos = true;
    // The delayed call further down finds its entity by this key, so the entry has to exist before
    // then.
    ConfigDataManager::getInstance()->m_entityParamsMap["late"].entities = {late};
    addPlayer(700);
    EntityObject& near = addKeeper("near", 450);
    addKeeper("outside", 2000);
    add(enemyAt("passer-by", 1000));

    world->enterMapLimitState(-50, 1200, 0, 0.5f);
    // The limit does not hold at once: the world first pauses, and only after that is the limit
    // state on and the pause over.
    EXPECT_TRUE(world->getIsPause() && !world->getIsMapLimitState());
    run(3);
    EXPECT_TRUE(!world->getIsPause() && world->getIsMapLimitState());
    // The requested left edge of -50 is raised to 0, where the road begins.
    EXPECT_EQ(world->getMinLimitPosa(), 0);
    // The distance is signed and measured from the player: 450 - 700 = -250. The passer-by at 1000
    // is no keeper and the one at 2000 stands outside.
    EXPECT_EQ(world->getInLimitEntMinDis(), -250);

    near.tryDieBehavior();
    world->addEntityByGroupIdDelay("late", 2);
    run(3);
    // Clearing was reported once when the near keeper died, but the late one, who came two seconds
    // after, still holds the limit.
    EXPECT_EQ(scriptVar("clears"), 1);
    ASSERT_TRUE(world->getIsMapLimitState());

    world->getEntityByName("late")->tryDieBehavior();
    // The wait before the limit opens cannot be used up by a single long frame; the ordinary
    // frames that follow finish it.
    step(1, 30);
    EXPECT_TRUE(world->getIsMapLimitState()) << "one long frame";
    run(0.6f);
    EXPECT_FALSE(world->getIsMapLimitState());
    EXPECT_EQ(scriptVar("clears"), 2);
}

TEST_F(GameWorldTest, ALimitGoesAlongWhenTheSceneryChanges) {
    build();
    const EntityObject& player = addPlayer(2600);
    const EntityObject& behind = addKeeper("behind", 1700);
    world->enterMapLimitState(1600, 3000, 0, 0);
    run(1);
    // Compared on the screen and not in the world, as the new map may shift world positions.
    const float onScreen = screenXOf(player);
    world->changeEnv("data/map/snow_peak.xml");
    run(4);
    ASSERT_FALSE(world->getIsChangingEnv());
    EXPECT_NEAR(screenXOf(player), onScreen, 150);
    EXPECT_TRUE(world->getIsMapLimitState());
    EXPECT_GT(behind.getPositionX(), world->getMinLimitPosa());
}

TEST_F(GameWorldTest, ASolidEnemyBlocksWhoWalksRightAtOnceAndOthersWhenTheyAreDeepInIt) {
    struct Case {
        float side, overlap;
        LogicDir facing;
        bool canMove;
    };
    build();
    EntityObject& player = addPlayer(1000);
    AddEntityParam solid = enemyAt("solid", 0);
    solid.collisionResis = 1;
    EntityObject& enemy = add(solid);
    // Only who stands below its box is stopped.
    enemy.setCollisionDy(10);
    // With both horizontal offsets at zero, the distance at which the boxes touch is half the sum
    // of their widths.
    enemy.setCollisionDx(0);
    player.setCollisionDx(0);
    const float touching = (player.getHitBox().size.width + enemy.getHitBox().size.width) / 2;
    // An overlap of 5 blocks only a player facing right towards an enemy on the right. An overlap
    // of 40 blocks even a player facing away from it.
    for (const Case& c : std::vector<Case>{{1, -5, LogicDir::Right, true},
                                           {1, 5, LogicDir::Right, false},
                                           {1, 5, LogicDir::Left, true},
                                           {1, 40, LogicDir::Left, false},
                                           {-1, 5, LogicDir::Left, true},
                                           {-1, 40, LogicDir::Right, false}}) {
        player.setFaceDir(c.facing);
        // A negative overlap leaves a gap: with -5 the enemy stands 5 beyond touching distance.
        enemy.setPositionX(1000 + c.side * (touching - c.overlap), false);
        step();
        EXPECT_EQ(player.getIsCanMove(), c.canMove) << c.side << " " << c.overlap;
        // The enemy is listed as soon as the boxes overlap, whether or not it blocks.
        EXPECT_EQ(player.getCurCollisionObjSet().size(), c.overlap > 0 ? 1u : 0u);
    }
}

TEST_F(GameWorldTest, WavesOpenUpToTheOneNamedAndAreSentInTurn) {
    build();
    AddEntityParam third = enemyAt("third", 500);
    // Index 2 is the third wave, so the first two calls open empty waves and the enemy set stays
    // empty until the last.
    third.queueIdx = 2;
    third.enterParam.activateType = 4;
    world->addWaitePreDieEnemyParam(third);
    for (int wave = 0; wave < 3; ++wave) {
        EXPECT_TRUE(world->hasMoreWaitEnemy() && world->getEnemyObjSet().empty());
        world->addCurrentQueueToFight(false);
    }
    // Being sent into the fight changes the activation type from 4 to -1.
    EXPECT_EQ(world->getEntityByName("third")->getEnterWorldParam().activateType, -1);
    EXPECT_EQ(world->getWaitPreDieEnemyQueueSize(), 3);
    EXPECT_FALSE(world->hasMoreWaitEnemy());
}

TEST_F(GameWorldTest, TimersRunOnlyAroundAPlayerAndCanEndThemselves) {
    buildScripted(R"(function OnWorldTimer(world, id)
        setGlobalVar("ticks", getGlobalVar("ticks") + 1)
        if getGlobalVar("ticks") == 3 then world:removeTimer(id) end
    end)");
    world->addTimer(4, 0.1f, -1, 0, world->getWorldTriggerFile());
    // Without a player a whole second passes without a tick. With one, the same second has time
    // for more than three ticks, so a count of 3 shows that the removal worked.
    run(1);
    EXPECT_EQ(scriptVar("ticks"), 0);
    addPlayer(300);
    run(1);
    EXPECT_EQ(scriptVar("ticks"), 3);
}

TEST_F(GameWorldTest, APauseMayLeaveThePlayerOutAndASlowTimeRunsOut) {
    build();
    const EntityObject& player = addPlayer(300);
    const EntityObject& enemy = add(enemyAt("bandit", 900));
    world->pauseGame(false);
    // The second call comes while the world is already paused and does not extend the pause to the
    // player.
    world->pauseGame(true);
    EXPECT_TRUE(!player.getIsPaused() && enemy.getIsPaused());
    // Whoever joins during a pause has to start paused too.
    EXPECT_TRUE(add(enemyAt("late", 1000)).getIsPaused());
    world->resumeGame();
    EXPECT_FALSE(enemy.getIsPaused());

    world->setAllUpdateTimeScaleWithTime(0.5f, 0.2f);
    // The slow time lasts 0.5 seconds: at 0.4 the scale is still 0.2, at 0.6 it is back to 1.
    run(0.4f);
    EXPECT_EQ(enemy.getUpdateTimeScale(), 0.2f);
    run(0.2f);
    EXPECT_EQ(enemy.getUpdateTimeScale(), 1);
}

TEST_F(GameWorldTest, ASceneryChangeKeepsEveryoneOnTheScreenAndShowsOnlyTheLastMap) {
    show(GameWorld::createByFile("data/map/ring_arena.xml", "data/map/empty.xml"));
    const EntityObject& player = addPlayer(2000);
    AddEntityParam lurker = enemyAt("lurker", 2300);
    lurker.enterParam = {.activateType = 5, .appearType = 1};
    const EntityObject& hidden = add(lurker);
    // The camera must stand still, or the screen positions recorded below could change for another
    // reason than the map.
    world->setIsCameraFollow(false);
    step();
    const float playerX = screenXOf(player), hiddenX = screenXOf(hidden);

    for (const char* map : {"data/map/river_road.xml", "data/map/snow_peak.xml"}) {
        world->changeEnv(map);
        // The second request comes before the first has had a frame, and only its map may appear
        // in the end.
        world->changeEnv("data/map/forest_path.xml");
        run(1);
        // Halfway through, old and new scenery lie on top of each other. The newer one is last in
        // the list, and its opacity between 60 and 140 shows a fade in progress.
        EXPECT_EQ(worldLayer->getChildrenCount(), 2u);
        EXPECT_THAT(worldLayer->getChildren().back()->getChildren().front()->getOpacity(),
                    testing::AllOf(testing::Gt(60), testing::Lt(140)));
        // The player is lifted to 1499 for the change and comes back to 380 afterwards.
        EXPECT_EQ(player.getGlobalZOrder(), 1499);
        EXPECT_NEAR(screenXOf(player), playerX, 1);
        EXPECT_NEAR(screenXOf(hidden), hiddenX, 1);
        run(0.7f);
        ASSERT_FALSE(world->getIsChangingEnv());
    }
    EXPECT_EQ(worldLayer->getChildrenCount(), 1u);
    EXPECT_EQ(player.getGlobalZOrder(), 380);
    EXPECT_FALSE(hidden.isVisible());
    // The hidden entity is moved as well and must end up on the ground of the new map.
    EXPECT_NEAR(hidden.getPositionY(), world->getLandHeight(hidden.getPositionX()), 0.01);
    EXPECT_EQ(world->getWorldLengtha(), 2272);
    EXPECT_FALSE(world->getIsRing() || world->getEnvObjectByName("farm") ||
                 world->getEnvObjectByName("bell"));
}

TEST_F(GameWorldTest, OtherLogicComesIntoTheSameSceneryAndItsFirstWaveAtOnce) {
    build(kFlatRoad +
              std::string(
                  R"(<envObj><info type="0" logicName="crate" fileName="texture/map/crate.png"/></envObj>)"),
          R"(<entity><param id="BANDIT_1" name="old"/></entity>)");
    put("next.xml",
        R"(<logic><entity><param id="BANDIT_1" name="new"><enterParam activateType="4"/></param></entity></logic>)");
    std::vector<float> reports;
    world->changeLogic(
        "next.xml", [&](bool, float progress, float) { reports.push_back(progress); }, "");
    run(0.5f);
    EXPECT_TRUE(std::ranges::is_sorted(reports));
    // Progress may only grow, and completion is reported exactly once.
    EXPECT_EQ(std::ranges::count(reports, 100), 1);
    // The old entity is gone and the world stays paused until resumed. The first wave then comes
    // without being sent, and the crate survives because only the logic was replaced.
    EXPECT_TRUE(world->getIsPause() && world->getEnemyObjSet().empty());
    world->resumeGame();
    step();
    EXPECT_TRUE(world->getEntityByName("new") && world->getEnvObjectByName("crate"));
}

TEST_F(GameWorldTest, ABrokenPictureHoldsNoLoadingUpAndAWorldMayGoInTheMiddleOfIt) {
    put("broken.png", "no picture");
    put("map.xml", R"(<map><envObj><info type="0" logicName="it" fileName="broken.png"/></envObj></map>)");
    int reports = 0;
    const auto count = [&](bool, float, float) { ++reports; };
    // The returned world is dropped at once, as is the one in the next line, so both go while work
    // is still pending. Ten frames must then pass without a single report.
    GameWorld::createByFileAsync("data/map/river_road.xml", "", count, "");
    GameWorld::createByFile("map.xml", "")->changeEnv("data/map/snow_peak.xml");
    step(10);
    EXPECT_EQ(reports, 0);

    show(GameWorld::createByFileAsync("map.xml", "", count, ""));
    // Waits for the object for at most ten frames, so a load that hangs fails the check below
    // instead of blocking the run.
    for (int frame = 0; frame < 10 && !world->getEnvObjectByName("it"); ++frame) step();
    EXPECT_TRUE(world->getEnvObjectByName("it"));
    world = nullptr;
}

}  // namespace
}  // namespace Orvanta
