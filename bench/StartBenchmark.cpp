#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>

#include "core/game.h"

#include "app/GameApplication.h"
#include "app/LoadingCoverScene.h"
#include "engine/director/Director.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/View.h"
#include "engine/scene/Scene.h"

using namespace Orvanta;

namespace {

// Runs the game without its waiting times, and notes the longest frame.
class Run {
public:
    template <class Condition>
    void until(Condition isReached) {
        constexpr float kFrame = 1.0f / 30;
        while (!isReached()) {
            const auto start = std::chrono::steady_clock::now();
            engine::Director::instance().runFrame(kFrame);
            const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
            m_longest = std::max(m_longest, taken.count());
        }
    }
    double longestMilliseconds() const { return m_longest; }

private:
    double m_longest = 0;
};

// From the launch to the login, once: later launches would find everything loaded. Frames stay below 50 ms.
void launchToLogin(benchmark::State& state) {
    engine::FileUtils& files = engine::FileUtils::instance();
    files.setPackagePath(std::string(SOURCE_DIR) + "/package");
    files.setWritablePath(std::filesystem::temp_directory_path() / "orvanta-benchmark");
    files.writeFile("has_show_login.cache", "");
    engine::Director& director = engine::Director::instance();
    director.setView(engine::View::create(engine::View::Kind::headless, "", {}));

    GameApplication game;
    Run run;
    for (auto _ : state) {
        game.onLaunch();
        run.until([] {
            const LoadingCoverScene* cover = LoadingCoverScene::getCurrent();
            return cover && cover->getState() == CoverState::Login;
        });
    }
    state.counters["longest frame, ms"] = run.longestMilliseconds();
    director.reset();
    director.setView(nullptr);
}
BENCHMARK(launchToLogin)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
