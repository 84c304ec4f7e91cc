/*
 * Checks that an armature advances only on stage, also when hidden, keeps its frame while it
 * changes parents or is paused, and follows its own time scale and anchor.
 */
#include "ArmatureTest.h"
#include "engine/scene/Scene.h"

using namespace engine;

class ArmatureStageTest : public ArmatureTest {};

TEST_F(ArmatureStageTest, StepsOnStageOnlyAndGoesOnUnderAnotherParent) {
    RefPtr<Armature> figure = Armature::create("Figure");
    ArmatureAnimation& animation = *figure->getAnimation();
    animation.play("Hit");
    Scene* scene = runScene();
    step(5);
    EXPECT_EQ(animation.getCurrentFrame(), 0);
    scene->addChild(figure);
    figure->setVisible(false);
    step(3);
    EXPECT_EQ(animation.getCurrentFrame(), 3);
    figure->removeFromParent();
    step(5);
    EXPECT_EQ(animation.getCurrentFrame(), 3);
    Node* other = Node::create();
    scene->addChild(other);
    other->addChild(figure);
    step(2);
    EXPECT_EQ(animation.getCurrentFrame(), 5);
    figure->pause();
    step(2);
    EXPECT_EQ(animation.getCurrentFrame(), 5);
    EXPECT_TRUE(animation.isPlaying());
}

TEST_F(ArmatureStageTest, RunsAtItsOwnSpeed) {
    Armature* figure = addFigure();
    figure->setUpdateTimeScale(0.5f);
    figure->getAnimation()->play("Hit");
    step(8);
    EXPECT_EQ(figure->getAnimation()->getCurrentFrame(), 4);
}

// Unscaled, the boxes of BODY and HAND cover x -10 to 25 and y 35 to 45 around the origin. Scaled
// by (-2, 2) at (100, 100), that is x 50 to 120 and y 170 to 190. Setting an anchor of (1, 1) puts
// the top right corner on the position instead.
TEST_F(ArmatureStageTest, TheAuthoredOriginStandsOnThePosition) {
    Armature* figure = addFigure();
    figure->setPosition(100, 100);
    figure->setScale(-2, 2);
    EXPECT_EQ(figure->getBoundingBox(), Rect(50, 170, 70, 20));
    EXPECT_EQ(figure->convertToWorldSpaceAR(Vec2()), Vec2(100, 100));
    figure->setScale(1);
    figure->setAnchorPoint(Vec2(1, 1));
    EXPECT_EQ(figure->getBoundingBox(), Rect(65, 90, 35, 10));
}
