/*
 * Checks two nodes whose place depends on more than their position: Layer, which scales about an
 * anchor, and ParallaxContainer, which moves children by a ratio.
 */
#include "engine/scene/Layer.h"

#include "engine/scene/ParallaxContainer.h"
#include "support/EngineTest.h"

using namespace engine;

using LayerTest = EngineTest;

TEST_F(LayerTest, ScalesAboutItsAnchorAndStaysWhereItIsWhenTheAnchorChanges) {
    Layer* layer = Layer::create();
    layer->setPosition(10, 20);
    // Half of the layer's 1136 x 640, moved by its position; this point stays put at any scale.
    const Vec2 middle(10 + 568, 20 + 320);
    for (const float scale : {1e-16f, 0.5f, 1.0f}) {
        layer->setScale(scale);
        EXPECT_TRUE(layer->convertToWorldSpace(Vec2(568, 320)).near(middle, 0.001f)) << scale;
    }
    layer->setAnchorPoint(Vec2(0, 0.25f));
    EXPECT_EQ(layer->getBoundingBox(), Rect(10, 20, 1136, 640));
    layer->setScale(2);
    // The anchor is now 160 above the lower edge (0.25 * 640), so that point keeps its place at
    // scale 2.
    EXPECT_EQ(layer->convertToWorldSpace(Vec2(0, 160)), Vec2(10, 20 + 160));

    layer->setScale(1);
    layer->setAnchorForPosition(true);
    EXPECT_EQ(layer->getBoundingBox(), Rect(10, 20 - 160, 1136, 640));
}

TEST_F(LayerTest, ParallaxChildrenFollowByTheirShare) {
    ParallaxContainer* container = ParallaxContainer::create();
    Node *far = Node::create(), *near = Node::create();
    container->addChild(far, 0, Vec2(0.5f, 1), Vec2(100, 7));
    container->setScale(2, 1);
    container->setPosition(-40, 10);
    // A child's place is its offset plus ratio times container position, turned back into the
    // container's scaled space: 100 - 0.5 * 40 = 80, then (80 + 40) / 2 = 60.
    EXPECT_EQ(far->getPosition(), Vec2((100 - 20 + 40) / 2.0f, 7));
    container->addChild(near, 0, Vec2(2, 0), Vec2(0, 0));
    EXPECT_EQ(near->getPosition(), Vec2(-20, -10));
    container->setRatio(far, Vec2(1, 1));
    EXPECT_EQ(far->getPosition(), Vec2(50, 7));

    const RefPtr<Node> kept = near;
    container->removeChild(near, false);
    container->setPositionX(80);
    EXPECT_EQ(near->getPosition(), Vec2(-20, -10));
    EXPECT_EQ(container->getRatio(near), Vec2());
}
