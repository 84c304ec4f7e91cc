/*
 * Wraps a move in RotateWithAction and checks the node's angle halfway and its place at the end.
 */
#include "core/layout/RotateWithAction.h"

#include "engine/actions/Actions.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using RotateWithActionTest = EngineTest;

TEST_F(RotateWithActionTest, ANodeTurnsAlongItsWay) {
    // Angles count clockwise, so a way up and to the right gives -45. A way of no length has no
    // direction and leaves the 33 from before.
    for (auto [way, degrees] : std::vector<std::pair<Vec2, float>>{
             {{10, 0}, 0}, {{10, 10}, -45}, {{10, -10}, 45}, {{0, 10}, -90}, {{0, 0}, 33}}) {
        Scene* scene = runScene();
        Node* arrow = Node::create();
        arrow->setRotation(33);
        scene->addChild(arrow);
        arrow->runAction(RotateWithAction::create(actions::moveBy(0.5f, way)));
        run(0.25f);
        EXPECT_NEAR(arrow->getRotation(), degrees, 0.1f);
        run(0.5f);
        EXPECT_TRUE(arrow->getPosition().near(way, 0.01f));
        EXPECT_EQ(arrow->getNumberOfRunningActions(), 0u);
    }
}

}  // namespace
}  // namespace Orvanta
