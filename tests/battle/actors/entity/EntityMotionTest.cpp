/*
 * Moves entities about the arena and checks where they end, in which movement and after what time.
 * The hero starts at 500 and runs 400 units a second, and most expected positions follow from
 * these two numbers. Requests such as a jump, a dash or a move set a state that later frames carry
 * out, so the tests let time pass before they look. The last ones interrupt such states with ice
 * or dizziness, after which the entity must come back to standing by itself.
 */
#include "battle/support/ArenaTest.h"

using namespace Orvanta;

using Motion = ArenaTest;

TEST_F(Motion, StandsOnTheLandInsideTheLimits) {
    EntityObject& free = addEnemy(900);
    // The height asked for is dropped: setPosition puts the entity on the land, and setPositionY
    // is what lifts it.
    hero().setPosition(700, 999);
    EXPECT_EQ(hero().getPosition(), Vec2(700, kLand));
    hero().setPosition(-50, 0);
    EXPECT_EQ(hero().getPositionX(), world().getWorldMinLogicPos());
    // Standing exactly on the border already counts as being out of the limit.
    EXPECT_TRUE(hero().checkPosXIsOutLimitX());

    world().setIsMapLimitState(true);
    world().setMinLimitPosa(400);
    world().setMaxLimitPosa(1400);
    // The map limits hold the hero back at the upper one, while the enemy passes through to 2000.
    for (EntityObject* entity : {&hero(), &free}) entity->setPosition(2000, 0);
    EXPECT_EQ(hero().getPositionX(), world().getMaxLimitLogicPos());
    EXPECT_EQ(free.getPositionX(), 2000);
    // The answer is true for the one whom the limit keeps from 2000, and false for the enemy, who
    // may stand there.
    EXPECT_TRUE(hero().IsPosXInBounds(2000));
    EXPECT_FALSE(free.IsPosXInBounds(2000));
}

TEST_F(Motion, AMoveEndsAfterItsDistanceOrAtTheEndOfTheWorld) {
    EntityObject& walker = addEnemy(1500);
    // The sign of the distance does not matter; the direction argument decides. Despite the -200,
    // the walker goes right, from 1500 to about 1700.
    walker.tryMoveWithDistanceBehavior(-200, EntityMoveType::Walk, LogicDir::Right, LogicDir::Right);
    run(0.5f);
    EXPECT_NEAR(walker.getPositionX(), 1600, 1);
    EXPECT_EQ(movementOf(walker), "Walk");
    EXPECT_GT(walker.getScaleX(), 0);
    run(0.6f);
    // Walking covers 200 units a second, so the way takes one second. The end is noticed at a
    // frame, which may overshoot by a few units.
    EXPECT_NEAR(walker.getPositionX(), 1702, 3);
    EXPECT_TRUE(walker.isInStandByState());

    // The distance reaches beyond the world, so the border must end the run; otherwise the entity
    // would go on running on the spot.
    walker.tryMoveWithDistanceBehavior(9000, EntityMoveType::Run, LogicDir::Right, LogicDir::Right);
    EXPECT_TRUE(runUntil([&] { return walker.isInStandByState(); }));
    EXPECT_NEAR(walker.getPositionX(), world().getWorldMaxLogicPos(), 7);
}

TEST_F(Motion, WhoCannotTurnOnlyMovesRight) {
    dummyRecord().visual.actions.canChangeFaceDir = false;
    EntityObject& cart = addEnemy(1500);
    // A move to the left is refused outright, and the state stays standby instead of turning into
    // a run without progress.
    cart.tryMoveWithDistanceBehavior(100, EntityMoveType::Run, LogicDir::Left, LogicDir::Left);
    EXPECT_TRUE(cart.isInStandByState());
    cart.tryMoveWithDistanceBehavior(100, EntityMoveType::Run, LogicDir::Right, LogicDir::Right);
    EXPECT_TRUE(cart.isInMoveState());
}

TEST_F(Motion, WhoIsBlockedMakesNoStep) {
    hero().tryMoveWithOperateBehavior({1, 0}, EntityMoveType::Run);
    // Blocking comes after the run has begun, so the check belongs to the frame that moves, not
    // just to the start of the move.
    hero().setIsCanMove(false);
    step();
    EXPECT_EQ(hero().getPositionX(), 500);
}

TEST_F(Motion, WalkingThroughAnEnemyIsSlower) {
    // The resistance takes its share off the speed: a quarter of a second at 400 would give 100,
    // and 1 - 0.4 of that is 60, hence 560.
    addEnemy(520).setCollisionResis(0.4f);
    step();
    hero().tryMoveWithOperateBehavior({1, 0}, EntityMoveType::Run);
    run(0.25f);
    EXPECT_NEAR(hero().getPositionX(), 560, 1);
}

TEST_F(Motion, AJumpFromARunReachesItsHeightAndRunsOnWhileTheKeyIsHeld) {
    // The held key is what turns the landing back into a run at the end of this test.
    hero().setCurOperKeyType(OperateKeyType::Right);
    hero().tryMoveWithOperateBehavior({1, 0}, EntityMoveType::Run);
    int landings = 0;
    hero().tryJumpBehavior(437.5f, [&] { ++landings; });
    float peak = 0;
    ASSERT_TRUE(runUntil([&] {
        // The height is sampled in every frame because the peak lies between two checks that a
        // fixed run could miss.
        peak = std::max(peak, hero().getPositionY());
        return landings > 0;
    }));
    EXPECT_NEAR(peak, kLand + 437.5f, 1);
    // A second in the air, at one and a half times its speed.
    EXPECT_NEAR(hero().getPositionX(), 1100, 25);
    EXPECT_EQ(hero().getPositionY(), kLand);
    EXPECT_EQ(movementOf(hero()), "Jump_End");
    // Jump_End plays first, and the run must resume within 0.3 seconds.
    EXPECT_TRUE(runUntil([] { return hero().isInMoveState(); }, 0.3f));
}

TEST_F(Motion, AKnockUpFallsSteeplyAndLeavesTheNextJumpAsItWas) {
    int landings = 0;
    // Measures one flight in frames and leaves the hero standing, ready for the next one.
    const auto framesInAir = [&] {
        int frames = 0;
        // The comparison with 0 is false whenever the hero is in the air, so it merely counts. On
        // the ground, the wait ends only once a frame has been counted, which lets the take-off
        // pass first.
        EXPECT_TRUE(runUntil([&] { return hero().isInAir() ? ++frames < 0 : frames > 0; }));
        EXPECT_TRUE(runUntil([] { return hero().isInStandByState(); }));
        return frames;
    };
    hero().tryJumpBehavior(437.5f, [&] { ++landings; });
    const int jump = framesInAir();
    hero().tryFloatUpBehavior(437.5f, 0);
    // The same height takes less than nine tenths of the frames, so the knock-up uses a stronger
    // gravity. The last jump proves that this gravity is not left behind.
    EXPECT_LT(framesInAir(), jump * 0.9f);
    // Who jumped hears of its own landing only.
    EXPECT_EQ(landings, 1);
    hero().tryJumpBehavior(437.5f, nullptr);
    EXPECT_NEAR(framesInAir(), jump, 1);
}

TEST_F(Motion, TheShadowStaysOnTheGroundAndPales) {
    EntityObject& flier = addEnemy(900);
    Node& shadow = *flier.getShadowNode()->getChildren().front();
    const float usual = shadow.getScale();
    flier.setPositionY(kLand + 480);
    // The fall begins after hanging for 0.3 seconds: at 0.25 the height is unchanged, at 0.45 it
    // has dropped.
    flier.tryFallDownBehavior(0.3f, nullptr);
    run(0.25f);
    EXPECT_EQ(flier.getPositionY(), kLand + 480);
    // The shadow hangs on the body, so it is moved down by exactly the height of the body to stay
    // on the ground.
    EXPECT_FLOAT_EQ(flier.getShadowNode()->getPositionY(), -480);
    // At 480 the shadow is four times as large and a quarter as opaque: 255 / 4 is cut to 63.
    EXPECT_FLOAT_EQ(shadow.getScale(), 4 * usual);
    EXPECT_EQ(shadow.getOpacity(), 63);
    run(0.2f);
    EXPECT_LT(flier.getPositionY(), kLand + 480);
}

TEST_F(Motion, ASlowedFighterRegainsItsPaceAfterRealSeconds) {
    // One second at a quarter of the pace gives 100 units, then half a second at full pace gives
    // 200. If the duration ran in slowed time, it would last four seconds and the hero would fall
    // short.
    hero().setUpdateTimeScaleWithTime(1, 0.25f);
    hero().tryMoveWithOperateBehavior({1, 0}, EntityMoveType::Run);
    run(1.5f);
    EXPECT_NEAR(hero().getPositionX(), 500 + 100 + 200, 8);
}

TEST_F(Motion, TheHitBoxMirrorsItsOffset) {
    hero().setCollisionDx(30);
    // The box is 100 wide and centred on the offset: 500 + 30 - 50 is 480. Facing left, the offset
    // counts the other way: 500 - 30 - 50 is 420.
    EXPECT_EQ(hero().getHitBox(), Rect(480, kLand, 100, 100));
    hero().setFaceDir(LogicDir::Left);
    EXPECT_EQ(hero().getHitBox(), Rect(420, kLand, 100, 100));
}

TEST_F(Motion, APlainDashBouncesOffAndHurtsButAFlashPasses) {
    // The dash takes its damage from the skill of this name, so it must exist before the dash.
    addSkill("Dash_Skill", {swing({damage(100)})});
    EntityObject& enemy = addEnemy(750);
    hero().tryDashBehavior();
    ASSERT_TRUE(runUntil([] { return hero().isInStandByState(); }));
    EXPECT_LT(hero().getPositionX(), 750);
    EXPECT_NEAR(enemy.getCurHp(), 900, 10);

    // A changed copy is written back, so everything but the kind of dash stays as it was.
    EntityActionInfo acts = hero().getActionInfo();
    acts.dashType = "Flash";
    hero().setActionInfo(acts);
    hero().tryDashBehavior();
    // A flash hides the hero and makes it untouchable for its duration; both must be undone at the
    // end.
    EXPECT_FALSE(hero().isVisible() || hero().getIsCanBeAttack());
    ASSERT_TRUE(runUntil([] { return hero().isInStandByState(); }));
    EXPECT_GT(hero().getPositionX(), 1000);
    EXPECT_NEAR(enemy.getCurHp(), 900, 10);
    EXPECT_TRUE(hero().isVisible() && hero().getIsCanBeAttack());

    hero().tryDashBehavior();
    // Dizziness cuts the flash off before its regular end, so the interruption has to restore both
    // flags itself, or the hero would stay invisible and invulnerable.
    hero().setDizzy(true);
    EXPECT_TRUE(hero().isVisible() && hero().getIsCanBeAttack());
}

TEST_F(Motion, IceDuringATakeOffOrALandingLeavesNobodyStuck) {
    // Each delay freezes the hero at another moment of the same jump, from shortly after its start
    // to 0.95 seconds later.
    for (const float delay : {0.1f, 0.4f, 0.95f}) {
        hero().tryJumpBehavior(200, nullptr);
        run(delay);
        hero().setFrozen(true);
        run(1.2f);
        hero().setFrozen(false);
        EXPECT_TRUE(runUntil([] { return hero().isInStandByState(); }, 2)) << delay;
        // Being in standby is not enough: ice halts the animation, which has to run again after
        // the thaw.
        EXPECT_TRUE(hero().getMainRender()->getAnimation()->isPlaying()) << delay;
    }
}

TEST_F(Motion, IceDuringABounceInTheAirLeavesNobodyHanging) {
    // The enemy is made 600 high so that the hero still bumps into it while in the air.
    addEnemy(700).setCollisionHeight(600);
    hero().tryJumpBehavior(200, nullptr);
    ASSERT_TRUE(runUntil([] { return hero().isInAir(); }));
    hero().tryDashBehavior();
    ASSERT_TRUE(runUntil([] { return movementOf(hero()) == "DashBack_Air"; }));
    // The bounce is broken off in mid-air, so after the thaw something still has to bring the hero
    // down.
    hero().setFrozen(true);
    run(1);
    hero().setFrozen(false);
    EXPECT_TRUE(runUntil([] { return hero().isInStandByState(); }, 2));
}
