/*
 * Tests effects that run on scene nodes over time: a repeated armature movement, a node turning
 * along its path, a fading mask and a rising label. Each test puts its node into a running scene,
 * lets a set time pass and looks at the node's state, partly in the middle of the effect and
 * partly after its end.
 */
#include "config/LocaleManager.h"
#include "core/ArmatureIntervals.h"
#include "core/CoinGetLabel.h"
#include "core/DarkMaskLayer.h"
#include "core/RotateWithAction.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/io/FileUtils.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class NodeEffectsTest : public EngineTest {
protected:
    // Its movement "wink" takes a tenth of a second.
    Armature* addFigure() {
        FileUtils::instance().writeFile("eye.csb", R"(<armatures><armature name="Eye"><bone name="a"/>
            <move name="wink" frames="6"/></armature></armatures>)");
        ArmatureDataManager::instance().addFile("eye.csb");
        Scene* scene = runScene();
        Armature* figure = Armature::create("Eye");
        scene->addChild(figure);
        return figure;
    }

    // How often it begins to play within this time.
    int countStarts(const Armature& figure, int frames) {
        // Counts the changes from idle to playing, looking once a frame. Two plays with no idle
        // frame between them would count as one.
        int starts = 0;
        for (bool wasPlaying = false; frames > 0; --frames) {
            step();
            const bool isPlaying = figure.getAnimation()->isPlaying();
            starts += isPlaying && !wasPlaying;
            wasPlaying = isPlaying;
        }
        return starts;
    }
};

TEST_F(NodeEffectsTest, AMovementReturnsAfterEachPause) {
    Armature* figure = addFigure();
    playAnimationWithInterval(figure, "wink", 1);
    // At sixty frames a second this is 4.5 seconds. Five starts fit a movement of 0.1 seconds
    // followed by a pause of 1: at about 0, 1.1, 2.2, 3.3 and 4.4.
    EXPECT_EQ(countStarts(*figure, 270), 5);
    figure = addFigure();
    playAnimationWithInterval(figure, "wink", 1, 0.2f);
    EXPECT_NEAR(countStarts(*figure, 600), 9, 1);
    figure = addFigure();
    playAnimationWithInterval(figure, 0, 1, 0);
    EXPECT_NEAR(countStarts(*figure, 600), 9, 1);
}

TEST_F(NodeEffectsTest, ANodeTurnsAlongItsWay) {
    for (auto [way, degrees] : std::vector<std::pair<Vec2, float>>{
             {{10, 0}, 0}, {{10, 10}, -45}, {{10, -10}, 45}, {{0, 10}, -90}, {{0, 0}, 33}}) {
        Scene* scene = runScene();
        Node* arrow = Node::create();
        // An odd starting angle tells a node left alone, as with the way {0, 0}, from one turned
        // to 0.
        arrow->setRotation(33);
        scene->addChild(arrow);
        arrow->runAction(RotateWithAction::create(actions::moveBy(0.5f, way)));
        run(0.25f);
        // Checked halfway through the move. Positive angles turn clockwise, so a way up and to the
        // right gives -45.
        EXPECT_NEAR(arrow->getRotation(), degrees, 0.1f);
        run(0.5f);
        EXPECT_TRUE(arrow->getPosition().near(way, 0.01f));
        // After 0.75 seconds the move of 0.5 is over, and the wrapping action must have ended with
        // it.
        EXPECT_EQ(arrow->getNumberOfRunningActions(), 0u);
    }
}

TEST_F(NodeEffectsTest, ADarkMaskFadesAndLeaves) {
    Scene* scene = runScene();
    DarkMaskLayer* mask = DarkMaskLayer::create();
    // A mask without a parent has nothing to leave, so the call is refused.
    EXPECT_FALSE(mask->removeWithAction(1));
    scene->addChild(mask);
    const Node* picture = mask->getChildren().at(0);
    EXPECT_EQ(picture->getBoundingBox(), Rect(0, 0, 1136, 640));
    mask->setLayerOpacityWithAction(1, 0, 200);
    run(0.5f);
    // The same call halfway must not start the fade again. Opacity stays near 100 and reaches 200
    // after 1.1 seconds in all; a restart would have got to about 120.
    mask->setLayerOpacityWithAction(1, 0, 200);
    EXPECT_NEAR(picture->getOpacity(), 100, 5);
    run(0.6f);
    EXPECT_EQ(picture->getOpacity(), 200);
    EXPECT_TRUE(mask->removeWithAction(0.5f));
    // Refused because the first removal is still running.
    EXPECT_FALSE(mask->removeWithAction(0.5f));
    run(0.6f);
    EXPECT_EQ(scene->getChildrenCount(), 0u);
}

TEST_F(NodeEffectsTest, AGainRisesAndFades) {
    // A server's text names no more than the call gives.
    LocaleManager::getInstance()->setNwStringMap("getGoldNumber%d", "+%d gold %s");
    Scene* scene = runScene();
    showCoinGetLabel(scene, 25, 100, 200, true);
    auto* label = dynamic_cast<Label*>(scene->getChildren().at(0));
    // The call supplies just the number, so "%s" has to stay as plain text instead of reading an
    // argument that was not passed.
    EXPECT_EQ(label->getString(), "+25 gold %s");
    run(0.5f);
    // Halfway through, the label has risen about 40 from its start at 200.
    EXPECT_TRUE(label->getPosition().near(Vec2(100, 240), 3));
    run(0.6f);
    EXPECT_EQ(scene->getChildrenCount(), 0u);
}

}  // namespace
}  // namespace Orvanta
