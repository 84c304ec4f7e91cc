#include "battle/world/drama/DramaManager.h"

#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "record/GameRecord.h"
#include "support/FilesTest.h"

using namespace Orvanta;

namespace {

// Dramas outside a battle; a `mark` tells how far one has come.
class DramaManagerTest : public FilesTest {
protected:
    void TearDown() override {
        dramas.resetLoginState();
        dramas.stopPlayWorldDrama();
        GameRecord::clearAll();
        FilesTest::TearDown();
    }

    static std::string mark(const std::string& name) {
        return " dramaManager.setDramaEvent(\"" + name + "\") holdOn:0 ";
    }

    void start(const std::string& file, const std::string& text, bool grabsEvents = false) {
        put(file, text);
        dramas.startPlayWorldDrama(file, grabsEvents);
    }

    void play(int frames) {
        for (int i = 0; i < frames; ++i) {
            dramas.update(0.1f);
            step(1, 0.1f);
        }
    }

    bool reached(const std::string& name) const { return dramas.getDramaEvent(name); }

    // In a running scene.
    bool doesATapGetThrough() {
        int touches = 0;
        const RefPtr<TouchListener> listener(TouchListener::create());
        listener->onTouchBegan = [&](Touch*, Event*) { return ++touches > 0; };
        Node::events().addListener(listener, 1);
        tap(100, 100);
        Node::events().removeListener(listener);
        return touches == 1;
    }

    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
};

TEST_F(DramaManagerTest, EachWaitEndsByItsOwnCauseOnly) {
    struct Case {
        const char* statement;
        bool byTime, byPress, byEvent;
    };
    for (const Case& c : {Case{"world.delayTime() holdOn:1", true, false, false},
                          {"world.delayTime() waitInput", false, true, false},
                          {"world.delayTime() holdOn:1 or waitInput", true, true, false},
                          {"world.delayTime()", false, false, false},
                          {R"(worldGuide.waitEvent("go"))", false, false, true},
                          {R"(worldGuide.waitEvent("go") holdOn:1)", true, false, true},
                          {R"(worldGuide.waitEvent("go") waitInput)", false, false, true},
                          // No voice plays: the line ends when the mouth would stop.
                          {R"(world.dramaTalk("nobody", "four", "", "yes"))", true, false, false}}) {
        const auto endsBy = [&](const std::function<void()>& cause) {
            start("d.txt", c.statement);
            play(2);
            cause();
            play(1);
            const bool hasEnded = !dramas.isDramaPlaying();
            dramas.resetLoginState();
            dramas.stopPlayWorldDrama();
            return hasEnded;
        };
        EXPECT_FALSE(endsBy([&] { dramas.onUserEvent("other"); })) << c.statement;
        EXPECT_EQ(endsBy([&] { play(11); }), c.byTime) << c.statement;
        EXPECT_EQ(endsBy([&] { dramas.onUserPress(); }), c.byPress) << c.statement;
        EXPECT_EQ(endsBy([&] { dramas.onUserEvent("go"); }), c.byEvent) << c.statement;
    }
}

TEST_F(DramaManagerTest, NobodyIsLockedInBehindAStepThatHeCannotFollow) {
    runScene();
    for (const std::string time : {"", " holdOn:60"}) {
        const std::string wait = R"(worldGuide.waitEvent("opened"))" + time + mark("on" + time) +
                                 "worldGuide.guideWait() waitInput";
        start("d.txt", R"(worldGuide.showGuideById("gone") waitInput )" + wait);
        play(10);
        EXPECT_FALSE(doesATapGetThrough());
        play(20);
        EXPECT_TRUE(reached("on" + time) && doesATapGetThrough());

        dramas.stopPlayWorldDrama();
        dramas.resetLoginState();
        start("d.txt", wait);
        play(400);
        EXPECT_FALSE(reached("on" + time) || doesATapGetThrough());
        dramas.stopPlayWorldDrama();
    }
}

TEST_F(DramaManagerTest, QueuedDramasPlayInTheirOrderPastOnesThatAreOver) {
    int stops = 0;
    start("a.txt", "dramaManager.SkipGuideDrama() waitInput");
    dramas.m_dramaEndCallback = [&] { ++stops; };
    start("guide_b.txt", mark("b"));
    start("c.txt", mark("c") + "world.delayTime() waitInput");
    start("d.txt", mark("d"));
    dramas.startPlayWorldDrama("missing.txt");
    play(3);
    EXPECT_FALSE(reached("c"));

    dramas.onUserPress();
    play(4);
    EXPECT_TRUE(reached("c"));
    EXPECT_FALSE(reached("d"));
    dramas.onUserPress();
    play(4);
    EXPECT_TRUE(reached("d"));
    EXPECT_FALSE(reached("b"));
    EXPECT_EQ(stops, 3);
}

TEST_F(DramaManagerTest, TheFirstEventDuringAGuidedTapIsHeldForTheCommandBehindIt) {
    start("d.txt", R"(world.delayTime() waitInput worldGuide.waitEvent("one"))" + mark("one") +
                       R"(worldGuide.waitEvent("two"))" + mark("two"));
    play(1);
    dramas.onUserEvent("one");
    dramas.onUserEvent("two");
    dramas.setStartUnlockAllTouch(true);
    dramas.onUserPress();
    play(5);
    EXPECT_TRUE(reached("one"));
    EXPECT_FALSE(reached("two"));
}

TEST_F(DramaManagerTest, GrabbedEventsAreToldAgainToTheNextDrama) {
    start("a.txt", "world.delayTime() holdOn:0.2", true);
    start("b.txt", R"(worldGuide.waitEvent("one") worldGuide.waitEvent("two"))" + mark("both"));
    dramas.onUserEvent("one");
    dramas.onUserEvent("two");
    play(14);
    EXPECT_TRUE(reached("both"));
}

TEST_F(DramaManagerTest, AChosenBranchGoesBehindTheRemainingCommands) {
    put("left.txt", mark("left"));
    put("right.txt", mark("right"));
    start("d.txt", R"(world.showChoose("left.txt,right.txt", "L@R") world.delayTime() waitInput)");
    play(2);
    dramas.onChoose(2);
    dramas.onChoose(1);
    dramas.onChoose(0);
    play(3);
    EXPECT_FALSE(reached("right"));
    dramas.onUserPress();
    play(4);
    EXPECT_TRUE(reached("right"));
    EXPECT_FALSE(reached("left"));
}

TEST_F(DramaManagerTest, WaitingForAnEventSwallowsTouchesUnlessItIsFree) {
    runScene();
    start("d.txt", R"(worldGuide.waitEvent("a") worldGuide.waitEventFree("b") worldGuide.waitEvent("c"))");
    EXPECT_FALSE(doesATapGetThrough());
    play(1);
    EXPECT_FALSE(doesATapGetThrough());
    dramas.setIsIngoreWaitUISwallowed(true);
    EXPECT_TRUE(doesATapGetThrough());
    dramas.setIsIngoreWaitUISwallowed(false);
    dramas.onUserEvent("a");
    play(1);
    EXPECT_TRUE(doesATapGetThrough());
    dramas.onUserEvent("b");
    play(1);
    dramas.stopPlayWorldDrama();
    EXPECT_TRUE(doesATapGetThrough());
}

TEST_F(DramaManagerTest, BehaviorsWithoutTheirParametersOrABattleArePassedOver) {
    start("d.txt",
          "world.addEntToWorld() holdOn:0 ghost.moveTo() holdOn:0 worldGuide.showGuideById() holdOn:0 "
          "world.noSuchThing() holdOn:0 dramaManager.setDramaEvent() holdOn:0" +
              mark("end"));
    play(7);
    EXPECT_TRUE(reached("end"));
    EXPECT_FALSE(reached(""));
    EXPECT_FALSE(dramas.isDramaPlaying());
}

TEST_F(DramaManagerTest, AnotherLoginHearsNothingOfTheFormerPlayersDramas) {
    start("a.txt", "world.delayTime() waitInput");
    dramas.m_dramaEndCallback = [] { FAIL(); };
    start("b.txt", mark("queued"));
    play(1);
    dramas.onUserEvent("held");
    dramas.resetLoginState();
    dramas.stopPlayWorldDrama();

    start("c.txt", R"(worldGuide.waitEvent("held"))" + mark("heard"));
    play(5);
    EXPECT_FALSE(reached("queued"));
    EXPECT_FALSE(reached("heard"));
}

}  // namespace
