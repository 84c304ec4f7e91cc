#include "engine/platform/Application.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>

#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/io/FileUtils.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

bool parse(RunOptions& options, std::vector<std::string> arguments) {
    arguments.insert(arguments.begin(), "game");
    std::vector<char*> pointers;
    for (std::string& argument : arguments) pointers.push_back(argument.data());
    return options.parse(static_cast<int>(pointers.size()), pointers.data());
}

TEST(RunOptionsTest, TapsAndShotsHaveTheirTimes) {
    RunOptions options;
    ASSERT_TRUE(parse(options, {"--headless", "--seconds", "5", "--shot", "a@b.png@1.5", "--shot",
                                "/tmp/c.jpg@2", "--tap", "568,320@0.5"}));
    EXPECT_EQ(options.view, View::Kind::headless);
    EXPECT_EQ(options.seconds, 5);
    ASSERT_EQ(options.shots.size(), 2u);
    EXPECT_EQ(options.shots[0].file, std::filesystem::current_path() / "a@b.png");
    EXPECT_EQ(options.shots[0].at, 1.5);
    ASSERT_EQ(options.taps.size(), 1u);
    EXPECT_EQ(options.taps[0].uiPoint, Vec2(568, 320));
}

TEST(RunOptionsTest, UnreadableOnesAreRefused) {
    for (const std::vector<std::string>& wrong : std::vector<std::vector<std::string>>{{"--seconds"},
                                                                                       {"--seconds", "soon"},
                                                                                       {"--seconds", "3x"},
                                                                                       {"--shot", "a.png"},
                                                                                       {"--shot", "a.png@"},
                                                                                       {"--tap", "5@1"},
                                                                                       {"--tap", "5,6x@1"},
                                                                                       {"--other", "1"}}) {
        RunOptions options;
        EXPECT_FALSE(parse(options, wrong)) << wrong.front();
    }
}

// Tells on standard error what happens to it.
class ToldApplication : public Application {
public:
    explicit ToldApplication(bool launches) : m_launches(launches) {}
    ~ToldApplication() override {
        FileUtils::instance().writeFile("record", "saved");
        std::fputs(FileUtils::instance().readFile("record").c_str(), stderr);
    }
    bool onLaunch() override {
        Director::instance().setView(View::create(wantedViewKind(), "", {}));
        Scene* scene = Scene::create();
        TouchListener* listener = TouchListener::create();
        listener->onTouchBegan = [](Touch*, Event*) { return true; };
        listener->onTouchEnded = [](Touch* touch, Event*) {
            std::fprintf(stderr, "tapped %g ", touch->getLocation().y);
        };
        Node::events().addListener(listener, scene);
        Director::instance().replaceScene(scene);
        return m_launches;
    }

private:
    bool m_launches;
};

TEST(ApplicationTest, RunsItsTimeThenSavesAndEnds) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    RunOptions options;
    options.view = View::Kind::null;
    options.writablePath = testing::TempDir() + "application-test";
    options.seconds = 0.3;
    options.taps.push_back({{10, 40}, 0.1});
    ASSERT_TRUE(options.openFolders());
    EXPECT_EXIT(runApplication(std::make_unique<ToldApplication>(true), options), testing::ExitedWithCode(0),
                "tapped 600 saved");
    EXPECT_EXIT(runApplication(std::make_unique<ToldApplication>(false), options), testing::ExitedWithCode(1),
                "saved");
    options.view = View::Kind::headless;
    options.shots.push_back({"/dev/null/a.png", 0.1});
    EXPECT_EXIT(runApplication(std::make_unique<ToldApplication>(true), options), testing::ExitedWithCode(1),
                "/dev/null/a.png can't be written.");
    std::filesystem::remove_all(options.writablePath);
}

}  // namespace
