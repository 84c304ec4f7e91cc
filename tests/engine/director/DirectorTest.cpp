/*
 * Checks the order of things within the director's turn: when a scene change takes hold, how a
 * fade hands over, and when tasks, actions, timers and touch handlers run. WatchedScene writes its
 * entering, leaving and end into a log that the tests compare as a whole, so a shift in order
 * fails as well as a lost call. What is on the screen is read from the names of the items drawn
 * last. Scene changes are only requested by the tests; a following turn carries them out.
 */
#include "engine/director/Director.h"

#include "engine/actions/Actions.h"
#include "engine/base/Clock.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/FadeTransition.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

// Logs its own life. The log is held by reference and is written to even by the destructor, so it
// must outlive the scene.
class WatchedScene : public Scene {
public:
    explicit WatchedScene(std::vector<std::string>& log, std::string name)
        : m_log(log), m_name(std::move(name)) {}
    static WatchedScene* create(std::vector<std::string>& log, const std::string& name) {
        // After autorelease nobody holds the scene firmly; one that is never run ends when the
        // pool lets it go, which is why "dropped gone" comes last in the log below.
        return static_cast<WatchedScene*>((new WatchedScene(log, name))->autorelease());
    }
    ~WatchedScene() override { m_log.push_back(m_name + " gone"); }
    void onEnter() override {
        Scene::onEnter();
        m_log.push_back(m_name + " enters");
    }
    void onExit() override {
        Scene::onExit();
        m_log.push_back(m_name + " exits");
    }

private:
    std::vector<std::string>& m_log;
    std::string m_name;
};

using Names = std::vector<std::string>;

class DirectorTest : public EngineTest {
protected:
    // The window is named so that picture can list it.
    static Node* addWindow(Node* scene, const std::string& name) {
        Node* window = ColorLayer::create(Color4B(255, 0, 0), Size(100, 100));
        window->setName(name);
        scene->addChild(window);
        return window;
    }
    // Calls the function when a finger presses anywhere.
    static void onPress(Node* node, std::function<void()> function) {
        TouchListener* listener = TouchListener::create();
        listener->onTouchBegan = [function = std::move(function)](Touch*, Event*) {
            // The answer true claims the touch for this listener.
            function();
            return true;
        };
        director().events().addListener(listener, node);
    }
    // Names of what the last picture shows.
    static std::string picture() {
        // Each name is followed by a blank, so a single window reads as "window ".
        std::string names;
        for (const Renderer::Item& item : director().renderer().lastItems()) names += item.nodeName + " ";
        return names;
    }

    Names log;
};

}  // namespace

TEST_F(DirectorTest, ASceneChangeWaitsForTheEndOfTheTurn) {
    director().replaceScene(WatchedScene::create(log, "a"));
    EXPECT_EQ(director().runningScene(), nullptr);
    step();
    Scene* a = director().runningScene();
    a->schedule(
        [&](float) {
            director().replaceScene(WatchedScene::create(log, "dropped"));
            // The later request wins, and the scene calling it keeps running until its turn is
            // over.
            director().replaceScene(WatchedScene::create(log, "b"));
            EXPECT_EQ(director().runningScene(), a);
            EXPECT_TRUE(a->isRunning());
            log.push_back("called");
        },
        0, "replace");
    // Even with two updates per frame "called" is logged once: the old scene's timer doesn't run
    // again after it asked for the change.
    director().setUpdatesPerFrame(2);
    director().scheduler().setTimeScale(0.2f);
    step();
    EXPECT_EQ(log, (Names{"a enters", "called", "a exits", "a gone", "b enters", "dropped gone"}));
    // The slowed time doesn't carry over into the new scene.
    EXPECT_EQ(director().scheduler().getTimeScale(), 1);
}

TEST_F(DirectorTest, AFadeRunsTheNewSceneFromItsFirstMoment) {
    director().replaceScene(WatchedScene::create(log, "a"));
    step();
    director().replaceScene(FadeTransition::create(1, WatchedScene::create(log, "b")));
    step();
    EXPECT_EQ(log, (Names{"a enters", "a exits", "a gone", "b enters"}));
    // The fade isn't the running scene; the new scene is, and it has entered in the first turn.
    EXPECT_EQ(dynamic_cast<FadeTransition*>(director().runningScene()), nullptr);
    EXPECT_TRUE(director().runningScene()->isRunning());
    EXPECT_TRUE(director().isLastPictureKept());
    // That takes the fade of one second past its half, where the old picture is no longer needed.
    step(5, 0.1f);
    EXPECT_FALSE(director().isLastPictureKept());

    // The fade is still under way here, and the change goes through all the same, with one exit
    // for the scene it was showing.
    director().replaceScene(WatchedScene::create(log, "c"));
    step();
    EXPECT_EQ(log, (Names{"a enters", "a exits", "a gone", "b enters", "b exits", "b gone", "c enters"}));
}

TEST_F(DirectorTest, WhatATouchHandlerPostsRunsAfterThePictureWithTheOpenWindow) {
    Scene* scene = runScene();
    Node* window = addWindow(scene, "window");
    onPress(window, [this, window] {
        // The task waits for the next turn. By then the window has been drawn, so picture still
        // finds it although the task is about to remove it.
        director().scheduler().runOnMainThread([this, window] {
            log.push_back(picture());
            window->removeFromParent();
        });
        log.push_back("pressed");
    });
    press(10, 10);
    EXPECT_EQ(log, (Names{"pressed"}));
    step();
    EXPECT_EQ(log, (Names{"pressed", "window "}));
    // The same turn draws after the task, now without the window.
    EXPECT_EQ(picture(), "");
}

TEST_F(DirectorTest, ANodeThatRemovesItselfIsUsableUntilItsCallbackEnds) {
    Scene* scene = runScene();
    const auto leave = [this](Node* node) {
        node->removeFromParent();
        // Reads the node after its removal. The count above zero is logged as 1, hence "acting1":
        // something must hold the node until its callback returns.
        log.push_back(node->getName() + std::to_string(node->getReferenceCount() > 0));
    };
    Node *pressed = addWindow(scene, "pressed"), *acting = addWindow(scene, "acting"),
         *timed = addWindow(scene, "timed");
    onPress(pressed, [=] { leave(pressed); });
    acting->runAction(actions::call([=] { leave(acting); }));
    timed->schedule([=](float) { leave(timed); }, 0, "leave");
    press(10, 10);
    // Actions run before timers, and the touch is handled after both.
    EXPECT_EQ(log, (Names{"acting1", "timed1", "pressed1"}));
    EXPECT_EQ(scene->getChildrenCount(), 0u);
}

TEST_F(DirectorTest, AFadeShowsTheFullOldPictureToHalfTime) {
    Scene* town = runScene();
    Node* window = addWindow(town, "window");
    // Held by the test, since the handler uses it later.
    const RefPtr<Scene> battle = adopt(new Scene);
    addWindow(battle, "fighter");
    onPress(town, [&] {
        director().replaceScene(FadeTransition::create(1, battle));
        // The window leaves its scene in the very turn of the change, yet the fade must go on
        // showing the picture that was drawn with it.
        window->removeFromParent();
    });
    step();
    press(10, 10);
    EXPECT_EQ(picture(), "window ");
    step(1, 0.1f);
    EXPECT_TRUE(battle->isRunning());
    // Five steps make 0.5 seconds, just half of the fade; the sixth brings the new scene into
    // view.
    step(4, 0.1f);
    EXPECT_EQ(picture(), "window ");
    step(1, 0.1f);
    EXPECT_EQ(picture(), "fighter ");
}

TEST_F(DirectorTest, ATurnRunsTasksActionsClocksUpdatesAndTimers) {
    class Figure : public Node {
    public:
        explicit Figure(Names& log) : m_log(log) {}
        void onEnter() override {
            Node::onEnter();
            // The clock captures this figure, so onExit has to remove it again; entering another
            // scene then adds it anew.
            scheduler().addClock([this](float) { m_log.push_back("clock"); }, *this);
        }
        void onExit() override {
            Node::onExit();
            scheduler().removeClock(*this);
        }
        void update(float) override { m_log.push_back("update"); }

    private:
        Names& m_log;
    };
    const RefPtr<Figure> figure = adopt(new Figure(log));
    // Timer, update and action are set up before the figure is on stage and start to run once it
    // is.
    figure->schedule([this](float) { log.push_back("timer"); }, 0, "timer");
    figure->scheduleUpdate();
    figure->runAction(actions::repeatForever(actions::call([this] { log.push_back("action"); })));
    Scene* scene = runScene();
    scene->addChild(figure);
    director().scheduler().runOnMainThread([this] { log.push_back("task"); });
    step();
    // This is the order within one turn, whatever the order of setting up.
    EXPECT_EQ(log, (Names{"task", "action", "clock", "update", "timer"}));

    figure->pause();
    step();
    // Pausing holds all four of the figure's calls, so the log doesn't grow.
    EXPECT_EQ(log.size(), 5u);
    figure->resume();
    figure->removeFromParent();
    runScene()->addChild(figure);
    step();
    // Leaving the stage ended the action and the timer. The update stays with the node, and the
    // clock came back through onEnter.
    EXPECT_EQ(Names(log.begin() + 5, log.end()), (Names{"clock", "update"}));
}

TEST_F(DirectorTest, ANodeIsShownInSceneAfterScene) {
    class Window : public Node {
    public:
        void update(float) override { ++updates; }
        int updates = 0;
    };
    const RefPtr<Window> window = adopt(new Window);
    int presses = 0;
    window->scheduleUpdate();
    onPress(window, [&] { ++presses; });
    for (int i = 1; i <= 3; ++i) {
        runScene()->addChild(window);
        // Lasts 100 seconds, so that only the removal can end it.
        window->runAction(actions::moveBy(100, Vec2(1, 1)));
        tap(10, 10);
        EXPECT_EQ(presses, i);
        // A tap takes two turns, and the update must run once in each, not more often with every
        // new scene.
        EXPECT_EQ(window->updates, 2 * i);
        window->removeFromParent();
        EXPECT_EQ(window->getNumberOfRunningActions(), 0u);
    }
}

TEST_F(DirectorTest, AStoppedAnimationKeepsTasksWaiting) {
    int count = 0;
    director().stopAnimation();
    director().scheduler().runOnMainThread([&] { ++count; });
    step();
    // The task isn't lost or run early; it waits until the animation starts again.
    EXPECT_EQ(count, 0);
    director().startAnimation();
    step();
    EXPECT_EQ(count, 1);
    // Only the second step counts: uptime moved from 1000 by a single frame.
    EXPECT_NEAR(uptime() - 1000, kFrame, 1e-6);
}
