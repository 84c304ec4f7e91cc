/*
 * Times frames of the engine alone, without the game: one test has a scene full of armatures,
 * moving sprites, labels and buttons, the other an empty scene with many waiting timers. A Stage
 * sets up the director for a test and resets it afterwards. The picture and the armature file are
 * written into its writable folder before they are loaded by name, and some frames run before
 * measuring starts.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "Allocations.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/View.h"
#include "engine/render/Image.h"
#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

using namespace engine;

namespace {

constexpr float kFrame = 1.0f / 60;

// The engine with the null renderer and files of its own.
class Stage {
public:
    Stage() {
        FileUtils::instance().setWritablePath(std::filesystem::temp_directory_path() / "orvanta-benchmark");
        Director::instance().setView(View::create(View::Kind::null, "", {}));
        m_scene = Scene::create();
        Director::instance().replaceScene(m_scene);
        // A frame runs here so that the change of scene is over before a test fills the new one.
        run(1);
    }
    ~Stage() {
        // The director is reset while its view is still set, and only then does the view go.
        Director::instance().reset();
        Director::instance().setView(nullptr);
    }
    Scene& scene() { return *m_scene; }
    static void run(int frames) {
        for (int i = 0; i < frames; ++i) Director::instance().runFrame(kFrame);
    }

private:
    // A plain pointer that doesn't keep the scene alive. The director has the scene from
    // replaceScene on, so it is of use only until the reset.
    Scene* m_scene;
};

// 25 bones that all turn and move in a loop.
std::string fighterFile() {
    std::string bones, tracks;
    for (int i = 0; i < 25; ++i) {
        const std::string name = "bone" + std::to_string(i);
        // The bones form a binary tree: bone i hangs on bone (i - 1) / 2, so 1 and 2 hang on 0,
        // and 24 hangs on 11. Bone 0 is the root, and a parent is written before its children.
        const std::string parent = i == 0 ? "" : " parent=\"bone" + std::to_string((i - 1) / 2) + "\"";
        bones += "<bone name=\"" + name + "\"" + parent + " y=\"10\"><skin src=\"part.png\"/></bone>";
        tracks += "<track bone=\"" + name +
                  "\"><key at=\"0\" rot=\"5\"/><key at=\"30\" x=\"3\" rot=\"-5\"/></track>";
    }
    return "<armatures><armature name=\"Fighter\">" + bones + "<move name=\"run\" frames=\"60\" loop=\"1\">" +
           tracks + "</move></armature></armatures>";
}

void addPictures() {
    const RefPtr<Image> image = Image::create();
    // Four bytes of 255 for each of the 16 * 16 pixels, which makes an opaque white square. The
    // skins in the armature file refer to it by name, so it is saved before that file is added.
    image->setPixels(16, 16, std::vector<unsigned char>(16 * 16 * 4, 255));
    image->saveToFile("part.png");
    FileUtils::instance().writeFile("Fighter.csb", fighterFile());
    ArmatureDataManager::instance().addFile("Fighter.csb");
}

void fillBattle(Node& scene) {
    addPictures();
    for (int i = 0; i < 60; ++i) {
        Armature* fighter = Armature::create("Fighter");
        fighter->getAnimation()->play("run");
        scene.addChild(fighter);
    }
    for (int i = 0; i < 500; ++i) {
        Sprite* sprite = Sprite::create("part.png");
        // The two moves cancel each other out, so a sprite is back in its place after one second.
        // It then turns by 90 degrees, and the whole starts again after 1.5 seconds, which keeps
        // the load even however long the loop runs.
        sprite->runAction(actions::repeatForever(
            actions::sequence({actions::moveBy(0.5f, Vec2(10, 0)), actions::moveBy(0.5f, Vec2(-10, 0)),
                               actions::rotateBy(0.5f, 90)})));
        scene.addChild(sprite);
    }
    // Multiples of 37 from 0 to 7363, so that no two labels have the same text.
    for (int i = 0; i < 200; ++i) scene.addChild(Label::createWithSystemFont(std::to_string(i * 37), "", 20));
    for (int i = 0; i < 100; ++i) scene.addChild(Button::create("part.png"));
}

void battleFrame(benchmark::State& state) {
    Stage stage;
    fillBattle(stage.scene());
    // Two seconds at 60 frames a second, which keeps work done on first use out of the time and
    // the count.
    stage.run(120);
    const std::size_t before = allocationCount();
    for (auto _ : state) stage.run(1);
    state.counters["allocations"] = benchmark::Counter(static_cast<double>(allocationCount() - before),
                                                       benchmark::Counter::kAvgIterations);
    // This is the number of the last frame, not an average like the counter above.
    state.counters["draw calls"] = static_cast<double>(Director::instance().renderer().lastDrawCalls());
}
BENCHMARK(battleFrame)->Unit(benchmark::kMicrosecond);

void pendingTimers(benchmark::State& state) {
    Stage stage;
    // The timers share one target, so the index as a name tells them apart. An interval of 1e6
    // seconds is 60 million frames of this length, so they wait and don't fire.
    for (int i = 0; i < state.range(0); ++i)
        Director::instance().scheduler().schedule([](float) {}, &stage, 1e6f, std::to_string(i));
    stage.run(1);
    for (auto _ : state) stage.run(1);
}
// The run with 0 timers is the base: what the other takes beyond it is the price of 10000 waiting
// timers.
BENCHMARK(pendingTimers)->Arg(0)->Arg(10000)->Unit(benchmark::kMicrosecond);

}  // namespace
