/*
 * Shows a coin label in a running scene and follows it from its formatted text over its rise to
 * its removal.
 */
#include "core/labels/CoinGetLabel.h"

#include "config/LocaleManager.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using CoinGetLabelTest = EngineTest;

TEST_F(CoinGetLabelTest, AGainRisesAndFades) {
    // A server's text names no more than the call gives.
    LocaleManager::getInstance()->setNwStringMap("getGoldNumber%d", "+%d gold %s");
    Scene* scene = runScene();
    showCoinGetLabel(scene, 25, 100, 200, true);
    auto* label = dynamic_cast<Label*>(scene->getChildren().at(0));
    EXPECT_EQ(label->getString(), "+25 gold %s");
    run(0.5f);
    // After 0.5 s it has risen by about 40 from y 200; by 1.1 s it has left the scene.
    EXPECT_TRUE(label->getPosition().near(Vec2(100, 240), 3));
    run(0.6f);
    EXPECT_EQ(scene->getChildrenCount(), 0u);
}

}  // namespace
}  // namespace Orvanta
