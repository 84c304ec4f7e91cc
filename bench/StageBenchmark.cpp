#include <benchmark/benchmark.h>

#include <chrono>

#include "SampleGame.h"
#include "app/loading/LoadingUI.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/director/Director.h"
#include "engine/io/AsyncLoader.h"
#include "engine/render/TextureCache.h"
#include "stages/session/StageGlobalInfoManager.h"

using namespace Orvanta;

namespace {

// Runs until the loading screen has given way to that room; the answer is the longest frame, in milliseconds.
double waitForRoom(benchmark::State& state, const std::string& mapId) {
    using Clock = std::chrono::steady_clock;
    std::chrono::duration<double, std::milli> longest{};
    for (int frames = 0; frames < 1000; ++frames) {
        AsyncLoader::instance().waitUntilIdle();
        const auto start = Clock::now();
        Director::instance().runFrame(1.0f / 60);
        longest = std::max<decltype(longest)>(longest, Clock::now() - start);
        const bool isThere = GameFrame::currentPlayer() && GameFrame::s_pCurFrame->getCurMapId() == mapId;
        if (isThere && !LoadingUI::getInstance()->getParent()) return longest.count();
    }
    state.SkipWithError("the room doesn't come");
    return 0;
}

// With fighters, scripts and controls, and no picture in memory: at most 0.2 s of all threads.
void stageLoading(benchmark::State& state, const char* stageName) {
    for (auto _ : state) {
        state.PauseTiming();
        auto game = std::make_unique<SampleGame>();
        TextureCache::instance().clear();
        state.ResumeTiming();
        StageGlobalInfoManager::renew()->enterStage(stageName);
        waitForRoom(state, "1");
        state.PauseTiming();
        game = nullptr;
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(stageLoading, camp, "stage5")
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(stageLoading, tower, "stage7")
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime();

// Two new rooms and one that is kept: no frame above 16 ms, nor the call that passes the door.
void roomChange(benchmark::State& state) {
    double longest = 0;
    for (auto _ : state) {
        const SampleGame game;
        StageGlobalInfoManager* session = StageGlobalInfoManager::renew();
        session->enterStage("stage3");
        waitForRoom(state, "1");
        for (const char* mapId : {"2", "3", "2"}) {
            const auto start = std::chrono::steady_clock::now();
            session->changeToWorld(mapId, 300, nullptr, false);
            const std::chrono::duration<double, std::milli> passing =
                std::chrono::steady_clock::now() - start;
            longest = std::max({longest, passing.count(), waitForRoom(state, mapId)});
        }
    }
    state.counters["longest frame ms"] = longest;
}
BENCHMARK(roomChange)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
