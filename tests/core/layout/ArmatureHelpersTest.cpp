/*
 * Plays the movements of a small figure and counts the callbacks of playToEnd and playToEvent.
 * Whoever waits must be called exactly once, even if the movement loops, is unknown or has an
 * empty name.
 */
#include "core/layout/ArmatureHelpers.h"

#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/io/FileUtils.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class ArmatureHelpersTest : public EngineTest {
protected:
    Armature& addFigure() {
        FileUtils::instance().writeFile("man.csb", R"(<armatures><armature name="Man"><bone name="a"/>
            <move name="call" frames="12"><event at="6" name="now"/></move>
            <move name="spin" frames="12" loop="1"/></armature></armatures>)");
        ArmatureDataManager::instance().addFile("man.csb");
        Scene* scene = runScene();
        Armature* figure = Armature::create("Man");
        scene->addChild(figure);
        return *figure;
    }
};

TEST_F(ArmatureHelpersTest, WhoWaitsForAMovementGoesOnOnce) {
    for (const char* movement : {"call", "spin", "missing", ""}) {
        int ends = 0;
        Armature& figure = addFigure();
        // What plays already ends nothing.
        figure.getAnimation()->play("spin");
        playToEnd(figure, movement, [&] { ++ends; });
        // Even a missing movement does not call back within playToEnd itself; the call comes in a
        // later step.
        EXPECT_EQ(ends, 0) << movement;
        step(60);
        EXPECT_EQ(ends, 1) << movement;
        // The callback belonged to one playing only, so a later movement must not call it again.
        figure.getAnimation()->play("call");
        step(60);
        EXPECT_EQ(ends, 1) << movement;
    }
}

TEST_F(ArmatureHelpersTest, AnEventThatAMovementLacksComesAtItsEnd) {
    // Only the first pair has its event, at frame 6 of 12; the other three still have to report
    // once.
    for (const auto& [movement, event] :
         {std::pair("call", "now"), {"call", "never"}, {"spin", "now"}, {"missing", "now"}}) {
        int times = 0;
        playToEvent(addFigure(), movement, event, [&] { ++times; });
        step(60);
        EXPECT_EQ(times, 1) << movement << event;
    }
}

}  // namespace
}  // namespace Orvanta
