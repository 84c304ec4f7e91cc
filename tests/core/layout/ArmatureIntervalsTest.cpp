/*
 * Counts how often a figure begins to play within a number of frames, to check that a movement
 * returns after pauses. Each check puts a new figure into a new scene, starts the repetition and
 * then steps through the frames.
 */
#include "core/layout/ArmatureIntervals.h"

#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/io/FileUtils.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class ArmatureIntervalsTest : public EngineTest {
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
        int starts = 0;
        for (bool wasPlaying = false; frames > 0; --frames) {
            step();
            const bool isPlaying = figure.getAnimation()->isPlaying();
            // Only the change from still to playing counts. As wasPlaying begins as false, a
            // movement that plays in the first frame is a start too.
            starts += isPlaying && !wasPlaying;
            wasPlaying = isPlaying;
        }
        return starts;
    }
};

TEST_F(ArmatureIntervalsTest, AMovementReturnsAfterEachPause) {
    Armature* figure = addFigure();
    playAnimationWithInterval(figure, "wink", 1);
    // A round takes 0.1 + 1 = 1.1 s, so 4.5 s hold the starts at 0, 1.1, 2.2, 3.3 and 4.4.
    EXPECT_EQ(countStarts(*figure, 270), 5);
    figure = addFigure();
    playAnimationWithInterval(figure, "wink", 1, 0.2f);
    // Ten seconds hold about 10 / 1.1 = 9 rounds.
    EXPECT_NEAR(countStarts(*figure, 600), 9, 1);
    figure = addFigure();
    playAnimationWithInterval(figure, 0, 1, 0);
    EXPECT_NEAR(countStarts(*figure, 600), 9, 1);
}

}  // namespace
}  // namespace Orvanta
