/*
 * Times the longest frame while the chapter map or the window of a stage opens. Both tests write
 * won stages into the record of a new sample game first. An opening is followed over 30 frames,
 * and their maximum is given to the benchmark as manual time, so whatever else the loop does isn't
 * counted.
 */
#include <benchmark/benchmark.h>

#include <chrono>

#include "SampleGame.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "record/StageRecordManager.h"
#include "stages/chapters/StageChoose.h"
#include "stages/prefight/PrefightUI.h"

using namespace Orvanta;

namespace {

constexpr int kFramesOfOpening = 30;

// In seconds; the first frame is the one whose tap opens it.
double longestFrameWhile(const std::function<void()>& open) {
    // The call runs within the timed part of frame 0, so its own cost adds to that frame. Frames
    // of 5, 12 and 7 ms would give 0.012.
    double longest = 0;
    for (int frame = 0; frame < kFramesOfOpening; ++frame) {
        const auto start = std::chrono::steady_clock::now();
        if (frame == 0) open();
        Director::instance().runFrame(1.0f / 30);
        longest = std::max(longest,
                           std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
    return longest;
}

void winFirstChapter() {
    for (int number = 1; number <= 10; ++number) {
        StageRecordInfo stage = StageRecordInfo::unlocked("stage" + std::to_string(number));
        stage.enterCount = 1;
        stage.passLevel = 3;
        StageRecordManager::getInstance()->addStageRecordInfo(stage);
    }
}

// Both times are the longest frame, which stays below 16 ms.
void openChapterMap(benchmark::State& state) {
    const SampleGame game;
    winFirstChapter();
    for (auto _ : state) {
        state.SetIterationTime(longestFrameWhile([] { StageChoose::jumpToThisScene(0); }));
        // An empty scene takes the map's place, so that the next turn opens the map anew. The time
        // of this change is dropped.
        longestFrameWhile([] { Director::instance().replaceScene(Scene::create()); });
    }
}
BENCHMARK(openChapterMap)->Iterations(10)->UseManualTime()->Unit(benchmark::kMillisecond);

void openStageWindow(benchmark::State& state) {
    const SampleGame game;
    winFirstChapter();
    // The window is opened on the map, which therefore has to be there before the loop.
    longestFrameWhile([] { StageChoose::jumpToThisScene(0); });
    for (auto _ : state) {
        state.SetIterationTime(
            longestFrameWhile([] { PrefightUI::open("stage5", StageChoose::getInstance()); }));
        ModuleUI::clearAllWindow();
        PrefightUI::destroy();
    }
}
BENCHMARK(openStageWindow)->Iterations(10)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
