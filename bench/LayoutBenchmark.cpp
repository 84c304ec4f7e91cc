/*
 * Times how long the loader takes to turn a layout file into a tree of nodes. The file is written
 * once before the loop, and each turn loads it again by name. The nodes of a turn are then
 * released with the clock stopped, so that freeing them doesn't count.
 */
#include <benchmark/benchmark.h>

#include <string>

#include "engine/base/ReleasePool.h"
#include "engine/director/Director.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutLoader.h"

namespace {

constexpr int kRows = 40;

// A window of 200 nodes: rows of a panel with a picture, a text, a button and a bar.
std::string windowLayout() {
    std::string text = R"(<layout><node name="Node" size="1136,640">)";
    // A row is a panel with four children, so 40 rows make the 200 nodes; the outer node comes on
    // top.
    for (int i = 0; i < kRows; ++i)
        text += R"(<panel name="row" size="300,60" pos="10,20" tag="-22">
                    <image name="icon" pos="30,30" size="50,50"/>
                    <text name="label" text="name" fontSize="24" pos="100,30" color="255,220,0"/>
                    <button name="ok" pos="200,30" size="80,40"/>
                    <bar name="hp" percent="50" pos="250,30"/></panel>)";
    return text + "</node></layout>";
}

void buildLayoutOf200Nodes(benchmark::State& state) {
    engine::FileUtils::instance().setWritablePath("/tmp/orvanta-benchmark");
    engine::FileUtils::instance().writeFile("window.csb", windowLayout());
    for (auto _ : state) {
        benchmark::DoNotOptimize(engine::layout_loader::load("window.csb"));
        state.PauseTiming();
        engine::ReleasePool::instance().drain();
        state.ResumeTiming();
    }
    // Leaves nothing of this test in the director for the benchmarks after it.
    engine::Director::instance().reset();
}
BENCHMARK(buildLayoutOf200Nodes)->Unit(benchmark::kMillisecond);

}  // namespace
