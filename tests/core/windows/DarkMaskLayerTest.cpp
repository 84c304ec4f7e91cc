/*
 * Follows a dark mask through its fade in and its removal, with calls that come too early or
 * twice.
 */
#include "core/windows/DarkMaskLayer.h"

#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using DarkMaskLayerTest = EngineTest;

TEST_F(DarkMaskLayerTest, ADarkMaskFadesAndLeaves) {
    Scene* scene = runScene();
    DarkMaskLayer* mask = DarkMaskLayer::create();
    // Outside a scene there is nothing to remove.
    EXPECT_FALSE(mask->removeWithAction(1));
    scene->addChild(mask);
    const Node* picture = mask->getChildren().at(0);
    EXPECT_EQ(picture->getBoundingBox(), Rect(0, 0, 1136, 640));
    mask->setLayerOpacityWithAction(1, 0, 200);
    run(0.5f);
    // The repeated call must not start the fade again: half of 200 is 100 now, and 0.6 seconds
    // later it has ended.
    mask->setLayerOpacityWithAction(1, 0, 200);
    EXPECT_NEAR(picture->getOpacity(), 100, 5);
    run(0.6f);
    EXPECT_EQ(picture->getOpacity(), 200);
    EXPECT_TRUE(mask->removeWithAction(0.5f));
    // The mask is already leaving.
    EXPECT_FALSE(mask->removeWithAction(0.5f));
    run(0.6f);
    EXPECT_EQ(scene->getChildrenCount(), 0u);
}

}  // namespace
}  // namespace Orvanta
