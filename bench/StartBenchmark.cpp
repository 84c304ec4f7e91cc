/*
 * Measures one start of the game, from the launch call until the title's cover reaches its login
 * state, with a headless view. The iteration's time is the launch plus the work that Run adds up
 * over the frames; the sleep between the frames is left out. Run also remembers the longest frame
 * that ended with the cover present, which is reported as title_ms.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "core/game.h"

#include "app/start/GameApplication.h"
#include "app/title/LoadingCoverScene.h"
#include "engine/director/Director.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/View.h"
#include "engine/scene/Scene.h"

using namespace Orvanta;

namespace {

// Runs the game at its own pace, and notes how long it worked and the title's longest frame.
class Run {
public:
    // The condition is tested before each frame, so one that already holds runs no frame, and the
    // call returns only once it holds.
    template <class Condition>
    void until(Condition isReached) {
        constexpr float kFrame = 1.0f / 30;
        while (!isReached()) {
            const auto start = std::chrono::steady_clock::now();
            engine::Director::instance().runFrame(kFrame);
            const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
            m_work += taken.count();
            // The cover is looked up after the frame, so the frame that creates it counts and one
            // that removes it does not.
            if (LoadingCoverScene::getCurrent()) m_longest = std::max(m_longest, taken.count());
            // A frame that worked for 10 ms sleeps about 23 ms more; one that took longer than a
            // thirtieth of a second is followed at once by the next.
            std::this_thread::sleep_until(start + std::chrono::duration<double>(kFrame));
        }
    }
    double workSeconds() const { return m_work; }
    double longestMilliseconds() const { return m_longest * 1000; }

private:
    double m_work = 0;
    double m_longest = 0;
};

// From the launch to the login, once: later launches would find everything loaded. The title's frames stay
// below 20 ms, the first one too.
void launchToLogin(benchmark::State& state) {
    engine::FileUtils& files = engine::FileUtils::instance();
    files.setPackagePath(std::string(SOURCE_DIR) + "/package");
    files.setWritablePath(std::filesystem::temp_directory_path() / "orvanta-benchmark");
    // Needs the writable path set just above.
    files.writeFile("has_show_login.cache", "");
    engine::Director& director = engine::Director::instance();
    director.setView(engine::View::create(engine::View::Kind::headless, "", {}));

    GameApplication game;
    Run run;
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        game.onLaunch();
        const std::chrono::duration<double> launch = std::chrono::steady_clock::now() - start;
        run.until([] {
            const LoadingCoverScene* cover = LoadingCoverScene::getCurrent();
            return cover && cover->getState() == CoverState::Login;
        });
        // UseManualTime makes this sum the reported time, not the wall clock of the loop, which
        // would include the sleeps.
        state.SetIterationTime(launch.count() + run.workSeconds());
    }
    state.counters["title_ms"] = run.longestMilliseconds();
    director.reset();
    director.setView(nullptr);
}
BENCHMARK(launchToLogin)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
