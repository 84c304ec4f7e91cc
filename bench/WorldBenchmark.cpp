/*
 * Measures the battle's world with nothing drawn: the usual frame of a crowded map in a storm, and
 * the longest frame while a map loads or its scenery changes. Each benchmark builds a
 * RunningWorld, which sets up the engine and takes it down again, shows a GameWorld on it and
 * advances both by sixtieths of a second. The two about loading make a new stage in each
 * iteration, so that none profits from pictures the last one left in the cache.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>

#include "Allocations.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/weather/WeatherConfigManager.h"
#include "engine/director/Director.h"
#include "engine/io/AsyncLoader.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/View.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scene.h"

using namespace Orvanta;

namespace {

// A world on stage, with the null renderer.
class RunningWorld {
public:
    RunningWorld() {
        setLogListener([](const std::string&) {});
        FileUtils::instance().setPackagePath(SOURCE_DIR "/package");
        FileUtils::instance().setWritablePath(std::filesystem::temp_directory_path() / "orvanta-benchmark");
        Director::instance().setView(View::create(View::Kind::null, "", {}));
        WeatherConfigManager::getInstance()->loadWeatherConfig();
        Director::instance().replaceScene(Scene::create());
        // Passes with no world yet, so only the director runs; show() needs a running scene to add
        // to.
        frame();
    }
    ~RunningWorld() {
        // Let go here and not as a member, which would happen only after this body, when the
        // director has been reset and the view is gone.
        world = nullptr;
        ArmatureCache::getInstance()->clearWorldCache();
        Director::instance().reset();
        TextureCache::instance().clear();
        Director::instance().setView(nullptr);
        setLogListener(nullptr);
    }

    void show(GameWorld* shown) {
        world = shown;
        Director::instance().runningScene()->addChild(world->getRender());
        // Called by hand, because only the world's render node is in the scene, not the world
        // itself.
        world->onEnter();
    }
    void frame() {
        constexpr float kFrame = 1.0f / 60;
        // The world moves first, so that the director's frame works with its new state.
        if (world) world->update(kFrame);
        Director::instance().runFrame(kFrame);
    }
    // In milliseconds; the worker's time doesn't count.
    double timeFrame() {
        AsyncLoader::instance().waitUntilIdle();
        const auto start = std::chrono::steady_clock::now();
        frame();
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    }

    // Null until show(), and frame() skips it until then.
    RefPtr<GameWorld> world;
};

// 300 objects: of every ten, one drifts, one is animated and one has a script.
std::string crowdedMap() {
    const std::string kinds[]{
        R"(type="0" fileName="texture/map/cloud1.png" speed="9" posVarX="100")",
        R"(type="1" armatureConfigFile="texture/map/Campfire.csb" fileName="Campfire" specialParam1="Burn")",
        R"(type="0" fileName="texture/map/bell.png" isUseScript="yes" scriptFile="data/trigger/wayside_bell.lua")",
        R"(type="0" fileName="texture/map/oak1.png")"};
    std::string objects;
    for (int i = 0; i < 300; ++i)
        objects += "<info " + kinds[std::min(i % 10, 3)] + " layerTag=\"" + std::to_string(10 + i % 4 * 10) +
                   "\" posX=\"" + std::to_string(i * 15) + "\" posY=\"200\"/>";
    return R"(<map><weather randWeatherSet="storm"/><road><info posX="0"/><info posX="4501"/></road><envObj>)" +
           objects + "</envObj></map>";
}

void stormyWorldFrame(benchmark::State& state) {
    RunningWorld stage;
    // Needs the stage above, whose constructor sets the writable path.
    FileUtils::instance().writeFile("crowded.xml", crowdedMap());
    stage.show(GameWorld::createByFile("crowded.xml", "data/map/empty.xml"));
    // Two seconds for the storm and the objects to get going, before the allocations are counted.
    for (int i = 0; i < 120; ++i) stage.frame();
    const std::size_t before = allocationCount();
    for (auto _ : state) stage.frame();
    // kAvgIterations divides the difference by the iterations, which gives the allocations of one
    // frame.
    state.counters["allocations"] = benchmark::Counter(static_cast<double>(allocationCount() - before),
                                                       benchmark::Counter::kAvgIterations);
}
BENCHMARK(stormyWorldFrame)->Unit(benchmark::kMicrosecond);

// With no picture in memory, up to the wait for the loading screen's bar.
void mapLoading(benchmark::State& state) {
    // Kept across all iterations, so the counter is the worst frame of the whole run and not an
    // average.
    double longest = 0;
    for (auto _ : state) {
        RunningWorld stage;
        // Returns before the map is complete; the frames below carry the loading on until the road
        // is there.
        stage.show(
            GameWorld::createByFileAsync("data/map/forest_path.xml", "data/map/empty.xml", nullptr, ""));
        while (!stage.world->hasRoad()) longest = std::max(longest, stage.timeFrame());
    }
    state.counters["longest frame ms"] = longest;
}
// The CPU time is that of the whole process, so the loader's threads count there, though not in
// the longest frame.
BENCHMARK(mapLoading)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

void sceneryChange(benchmark::State& state) {
    double longest = 0;
    for (auto _ : state) {
        RunningWorld stage;
        // Loaded in one go, so the frames timed below belong to the change alone. The iteration's
        // own time includes this load and the stage's setup.
        stage.show(GameWorld::createByFile("data/map/river_road.xml", "data/map/empty.xml"));
        stage.world->changeEnv("data/map/storm_pass.xml");
        while (stage.world->getIsChangingEnv()) longest = std::max(longest, stage.timeFrame());
    }
    state.counters["longest frame ms"] = longest;
}
BENCHMARK(sceneryChange)->Unit(benchmark::kMillisecond);

}  // namespace
