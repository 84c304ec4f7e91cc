/*
 * Plays the two movements of the fixture's "Figure" and checks the poses, the reported events and
 * what handlers may do in the middle of a step. "Hit" moves MAINBone from x 100 to 200 in ten
 * frames, with "strike" at frame 4 and "end" at 8; "Idle" loops over thirty frames. listen()
 * collects frame events and movement events in one list, where a movement appears as its name, the
 * number of its type and a "+" if the animation is still playing.
 */
#include "engine/armature/ArmatureAnimation.h"

#include "ArmatureTest.h"

using namespace engine;
using Events = std::vector<std::string>;

class ArmatureAnimationTest : public ArmatureTest {};

// No step is made here: play() and gotoAndPause() have to pose the bones themselves. Frame 5 is
// halfway from 100 to 200, thus 150, and stop() keeps the pose. The left edge is 90 because the 20
// wide box is centred on x 100.
TEST_F(ArmatureAnimationTest, PosesInsideTheCall) {
    Armature* figure = Armature::create("Figure");
    Bone* main = figure->getBone("MAINBone");
    EXPECT_EQ(main->getArmaturePosition(), Vec2(0, 0));
    figure->getAnimation()->play("Hit");
    EXPECT_EQ(main->getArmaturePosition(), Vec2(100, 0));
    EXPECT_EQ(figure->getBoundingBox().getMinX(), 90);
    figure->getAnimation()->gotoAndPause(5);
    EXPECT_EQ(main->getArmaturePosition(), Vec2(150, 0));
    figure->getAnimation()->play("Hit");
    figure->getAnimation()->stop();
    EXPECT_EQ(main->getArmaturePosition(), Vec2(100, 0));
}

TEST_F(ArmatureAnimationTest, PlaysOnceAndHoldsTheLastPose) {
    Armature* figure = addFigure();
    listen(*figure);
    figure->getAnimation()->play("Hit");
    EXPECT_EQ(events, Events{});
    step(9);
    EXPECT_EQ(events, (Events{"strike", "end"}));
    step(20);
    EXPECT_EQ(events, (Events{"strike", "end", "Hit1"}));
    EXPECT_FALSE(figure->getAnimation()->isPlaying());
    EXPECT_EQ(figure->getAnimation()->getCurrentMovementName(), "Hit");
    EXPECT_EQ(figure->getBone("MAINBone")->getArmaturePosition(), Vec2(200, 0));
}

// An event at frame 0 comes with the first step, not with play(), and again after each round.
TEST_F(ArmatureAnimationTest, ReportsTheRoundsOfALoopAndOneForAStepThatHoldsMore) {
    Armature* figure = addFigure();
    listen(*figure);
    figure->getAnimation()->play("Idle");
    step();
    EXPECT_EQ(events, Events{"breathe"});
    step(59);
    EXPECT_EQ(events, (Events{"breathe", "Idle2+", "breathe", "Idle2+", "breathe"}));
    events.clear();
    figure->getAnimation()->play("Hit", -1, 1);
    step(1, 0.1f);
    figure->getAnimation()->setSpeedScale(6);
    // At sixty frames a second the first step reaches frame 6, and this one goes 18 further to 24,
    // which is frame 4 of a later round. The rest of the old round, a single round end and the
    // events up to frame 4 are reported; the full round in between is not.
    step(1, 0.05f);
    EXPECT_EQ(events, (Events{"strike", "end", "Hit2+", "strike"}));
    events.clear();
    // Neither a loop over the rounds nor a whole number could cope with this many frames.
    figure->getAnimation()->setSpeedScale(1e30f);
    step();
    EXPECT_EQ(std::ranges::count(events, "Hit2+"), 1);
}

// The step passes both events and the end. Pose and playing state are settled before the first
// handler is called, so both calls see x 200 and a stopped animation.
TEST_F(ArmatureAnimationTest, ALongStepReportsEverythingInOrderWithTheLastPose) {
    Armature* figure = addFigure();
    std::vector<float> places;
    figure->getAnimation()->setFrameHandler([&](Armature* armature, const std::string&) {
        places.push_back(armature->getBone("MAINBone")->getArmaturePosition().x);
        EXPECT_FALSE(armature->getAnimation()->isPlaying());
    });
    figure->getAnimation()->play("Hit");
    figure->getAnimation()->setSpeedScale(10);
    step(1, 0.1f);
    EXPECT_EQ(places, (std::vector<float>{200, 200}));
}

TEST_F(ArmatureAnimationTest, UnknownNamesChangeNothing) {
    Armature* figure = addFigure();
    listen(*figure);
    figure->getAnimation()->play("Hit");
    figure->getAnimation()->play("Fly");
    figure->getAnimation()->play("");
    // "Figure" has two movements, so index 2 is the first one out of range.
    figure->getAnimation()->playWithIndex(2);
    step(10);
    EXPECT_EQ(events, (Events{"strike", "end", "Hit1"}));
}

TEST_F(ArmatureAnimationTest, GoesOnFromAHeldFrame) {
    Armature* figure = addFigure();
    listen(*figure);
    ArmatureAnimation& animation = *figure->getAnimation();
    animation.play("Hit");
    // Jumping to frame 6 passes "strike" without reporting it, then or later.
    animation.gotoAndPause(6);
    step(20);
    EXPECT_EQ(events, Events{});
    EXPECT_EQ(animation.getCurrentFrame(), 6);
    animation.gotoAndPlay(6);
    step(4);
    EXPECT_EQ(events, (Events{"end", "Hit1"}));
}

TEST_F(ArmatureAnimationTest, HandlersMayPlayAgainOrReplaceThemselves) {
    Armature* figure = addFigure();
    ArmatureAnimation& animation = *figure->getAnimation();
    int ends = 0;
    animation.setMovementHandler([&](Armature* armature, Type, const std::string&) {
        ++ends;
        armature->getAnimation()->play("Hit");
        // The handler clears itself while it is running. The second round therefore ends without a
        // call, and `ends` stays at 1.
        armature->getAnimation()->setMovementHandler(nullptr);
    });
    animation.play("Hit");
    step(10);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(animation.isPlaying());
    step(10);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(animation.isPlaying());
}

// The step is long enough for all of "Hit", but play() inside "strike" drops the rest of it: no
// "end" and no "Hit1". The "breathe" of "Idle" has to wait for the next step.
TEST_F(ArmatureAnimationTest, AnOrderInAHandlerEndsTheStep) {
    Armature* figure = addFigure();
    listen(*figure);
    figure->getAnimation()->setFrameHandler([this](Armature* armature, const std::string& event) {
        events.push_back(event);
        armature->getAnimation()->play("Idle");
    });
    figure->getAnimation()->play("Hit");
    figure->getAnimation()->setSpeedScale(10);
    step(1, 0.1f);
    EXPECT_EQ(events, Events{"strike"});
}

TEST_F(ArmatureAnimationTest, AHandlerMayFreeTheArmature) {
    Armature* figure = addFigure();
    listen(*figure);
    figure->getAnimation()->setFrameHandler([this](Armature* armature, const std::string& event) {
        events.push_back(event);
        // This gives up the scene's hold on the armature, so the test looks only at `events`
        // afterwards.
        armature->removeFromParent();
    });
    figure->getAnimation()->play("Hit");
    step(10);
    EXPECT_EQ(events, Events{"strike"});
}
