#include "engine/director/Director.h"

#include "engine/base/Clock.h"
#include "engine/director/Scheduler.h"
#include "engine/scene/FadeTransition.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

class WatchedScene : public Scene {
public:
    explicit WatchedScene(std::vector<std::string>& log, std::string name)
        : m_log(log), m_name(std::move(name)) {}
    static WatchedScene* create(std::vector<std::string>& log, const std::string& name) {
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
            director().replaceScene(WatchedScene::create(log, "b"));
            EXPECT_EQ(director().runningScene(), a);
            EXPECT_TRUE(a->isRunning());
            log.push_back("called");
        },
        0, "replace");
    director().setUpdatesPerFrame(2);
    director().scheduler().setTimeScale(0.2f);
    step();
    EXPECT_EQ(log, (Names{"a enters", "called", "a exits", "a gone", "b enters", "dropped gone"}));
    EXPECT_EQ(director().scheduler().getTimeScale(), 1);
}

TEST_F(DirectorTest, AFadeRunsTheNewSceneFromItsFirstMoment) {
    director().replaceScene(WatchedScene::create(log, "a"));
    step();
    director().replaceScene(FadeTransition::create(1, WatchedScene::create(log, "b")));
    step();
    EXPECT_EQ(log, (Names{"a enters", "a exits", "a gone", "b enters"}));
    EXPECT_EQ(dynamic_cast<FadeTransition*>(director().runningScene()), nullptr);
    EXPECT_TRUE(director().runningScene()->isRunning());
    EXPECT_TRUE(director().isLastPictureKept());
    step(5, 0.1f);
    EXPECT_FALSE(director().isLastPictureKept());

    director().replaceScene(WatchedScene::create(log, "c"));
    step();
    EXPECT_EQ(log, (Names{"a enters", "a exits", "a gone", "b enters", "b exits", "b gone", "c enters"}));
}

TEST_F(DirectorTest, AStoppedAnimationKeepsTasksWaiting) {
    int count = 0;
    director().stopAnimation();
    director().scheduler().runOnMainThread([&] { ++count; });
    step();
    EXPECT_EQ(count, 0);
    director().startAnimation();
    step();
    EXPECT_EQ(count, 1);
    EXPECT_NEAR(uptime() - 1000, kFrame, 1e-6);
}
