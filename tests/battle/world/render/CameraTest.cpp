#include "battle/world/WorldTest.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {
namespace {

class CameraTest : public WorldTest {
protected:
    static void walk(EntityObject& entity, float direction) {
        entity.setCurOperKeyType(OperateKeyType::None);
        entity.tryStandByBehavior(EntityIdleType::Fight);
        entity.setCurOperKeyType(direction > 0 ? OperateKeyType::Right : OperateKeyType::Left);
        entity.tryMoveWithOperateBehavior({direction, 0}, EntityMoveType::Run);
    }
    float screenXOfLayer(int order) const { return render().convertLayerPosToWorld(order, {}).x; }
};

TEST_F(CameraTest, LayersScrollAtTheirOwnSpeedsUpToTheEndsOfTheMap) {
    build(kFlatRoad + std::string(R"(<layer><info layerTag="20" speedRatio="0.5"/></layer>)"));
    world->moveCameraWithDis(-1000, 0);
    for (auto [order, x] : std::vector<std::pair<int, float>>{
             {0, 0}, {10, -100}, {20, -500}, {21, 0}, {30, -1000}, {40, -1300}})
        EXPECT_NEAR(screenXOfLayer(order), x, 0.01) << order;
    EXPECT_EQ(render().getLayerRatio(7), Vec2(1, 1));

    world->moveCameraWithDis(-9000, 0);
    EXPECT_EQ(render().getPositionX(), 1136 - 4000);
    world->moveCameraWithDis(9000, 0);
    EXPECT_EQ(render().getPositionX(), 1136 - 4000) << "a step beyond the start isn't taken";
}

TEST_F(CameraTest, ItLooksAheadOfARunnerCentresWhoStandsAndClimbsWithTheRoad) {
    build(R"(<road><info posX="0" posY="100"/><info posX="8001" posY="900"/></road>)");
    EntityObject& player = addPlayer(2000);
    EXPECT_NEAR(screenXOf(player), 568, 0.1);
    walk(player, 1);
    run(2);
    EXPECT_LT(screenXOf(player), 545);
    EXPECT_NEAR(render().convertPosToWorldPos(player.getPosition()).y, 100, 1);

    player.setCurOperKeyType(OperateKeyType::None);
    player.tryStandByBehavior(EntityIdleType::Fight);
    run(5);
    EXPECT_NEAR(screenXOf(player), 568, 12);
}

TEST_F(CameraTest, AShakeStaysWithinItsReachAndEndsWhereItBegan) {
    build();
    addPlayer(2000);
    world->setIsCameraFollow(false);
    const Vec2 base = render().getPosition();
    world->shakeScreen(0.5f, 10, 5, 200);
    Vec2 farthest;
    for (int frame = 0; frame < 29; ++frame) {
        step();
        const Vec2 offset = render().getPosition() - base;
        farthest = {std::max(farthest.x, std::fabs(offset.x)), std::max(farthest.y, std::fabs(offset.y))};
    }
    EXPECT_THAT(farthest.x, testing::AllOf(testing::Gt(2), testing::Le(10.01f)));
    EXPECT_LE(farthest.y, 5.01f);
    step(4);
    EXPECT_TRUE(render().getPosition().near(base, 0.5f));
}

TEST_F(CameraTest, ARingIsWalkedRoundBothWaysWithoutAJump) {
    show(GameWorld::createByFile("data/map/ring_arena.xml", "data/map/empty.xml"));
    EntityObject& player = addPlayer(1000);
    AddEntityParam bystander = enemyAt("bystander", 3000);
    bystander.isCanBeAttack = false;
    const EntityObject& other = add(bystander);
    for (const float direction : {1.0f, -1.0f}) {
        walk(player, direction);
        int jumps = 0, meetings = 0;
        for (int frame = 0; frame < 2400; ++frame) {
            const float x = player.getPositionX(), onScreen = screenXOf(player),
                        far = screenXOfLayer(kFarLayer);
            const float height = render().convertPosToWorldPos(player.getPosition()).y,
                        before = screenXOf(other);
            step();
            jumps += std::fabs(player.getPositionX() - x) > 1000;
            meetings += std::fabs(before - 568) < 50 && (before < 568) != (screenXOf(other) < 568);
            ASSERT_NEAR(screenXOf(player), onScreen, 40) << x;
            ASSERT_NEAR(render().convertPosToWorldPos(player.getPosition()).y, height, 3) << x;
            ASSERT_NEAR(std::remainder(screenXOfLayer(kFarLayer) - far, 1136), 0, 5) << x;
            ASSERT_TRUE(screenXOfLayer(kFrontLayer) <= 0 && screenXOfLayer(kFrontLayer) >= -1137) << x;
        }
        EXPECT_GE(jumps, 2) << "going " << direction << " up to " << player.getPositionX();
        EXPECT_GE(meetings, 2);
    }
}

TEST_F(CameraTest, ADramaPlacesCameraAndFiguresAndPutsThemBack) {
    build();
    EntityObject& player = addPlayer(1000);
    const EntityObject& bandit = add(enemyAt("bandit", 2500));
    world->pauseGame(true);
    const Vec2 camera = render().getPosition();
    for (const char* name : {"camera", "player", "nobody"}) world->storeObjPos(name);

    world->moveCameraToObj("bandit", 0.75f, 0.5f);
    run(0.6f);
    world->setObjToScreenPos("player", 0.25f);
    world->storeObjPos("camera");
    EXPECT_NEAR(screenXOf(bandit), 852, 0.1);
    EXPECT_NEAR(screenXOf(player), 284, 0.1);

    world->restoreObjsPos();
    EXPECT_EQ(render().getPosition(), camera);
    EXPECT_EQ(player.getPositionX(), 1000);
}

TEST_F(CameraTest, SlowMotionEndsAlsoWhenAnotherFollowsOrItsWorldGoes) {
    build();
    world->enterSlowMotionState(1, 0.5f, 1.5f, 0.2f, 0, 0);
    run(1);
    world->enterSlowMotionState(1, 0.5f, 1.5f, 0.5f, 0, 0);
    run(1.4f);
    EXPECT_EQ(director().scheduler().getTimeScale(), 0.5f);
    run(0.2f);
    EXPECT_EQ(director().scheduler().getTimeScale(), 1);

    world->enterSlowMotionState(1, 0.5f, 1.5f, 0.2f, 0, 0);
    step();
    world = nullptr;
    EXPECT_EQ(director().scheduler().getTimeScale(), 1);
}

}  // namespace
}  // namespace Orvanta
