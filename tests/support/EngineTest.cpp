/*
 * Sets up the engine's singletons for one test and drives them by hand, with a null view, a
 * stopped clock and a folder of the test's own. Input is queued with the event dispatcher, and a
 * frame is stepped at once to deliver it. Each frame first waits for the background loader, so
 * results do not hang on the speed of the disk. TearDown has to undo the set-up, since the
 * singletons outlive the fixture.
 */
#include "support/EngineTest.h"

#include <unistd.h>

#include <cmath>
#include <filesystem>

#include "engine/armature/ArmatureDataManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/MainThread.h"
#include "engine/base/Random.h"
#include "engine/events/EventDispatcher.h"
#include "engine/io/AsyncLoader.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/View.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scene.h"
#include "engine/text/FontCache.h"
#include "support/SourceFolder.h"
#include "support/writeComma.h"

using namespace engine;
namespace fs = std::filesystem;

void EngineTest::SetUp() {
    m_formerPath = fs::current_path();
    claimMainThread();
    writeComma();
    Random::seed(1);
    clock_control::stopAt(kStartTime, 1000);
    // The process id keeps test processes that run side by side apart; the empty last part gives
    // the path its closing slash.
    m_writablePath = fs::temp_directory_path() / ("orvanta-test-" + std::to_string(getpid())) / "";
    fs::remove_all(m_writablePath);
    FileUtils::instance().setWritablePath(m_writablePath);
    FileUtils::instance().setPackagePath(sourceFolder() + "/package");
    fs::current_path(m_writablePath);
    director().setView(View::create(View::Kind::null, "", {}));
}

void EngineTest::TearDown() {
    // Comes first because the transport may use members of the fixture, as the one of ServerTest
    // does.
    if (m_usesHttp) HttpClient::instance().shutdown();
    director().reset();
    AsyncLoader::instance().clear();
    ArmatureDataManager::instance().clear();
    SpriteFrameCache::instance().clear();
    FontCache::instance().clear();
    TextureCache::instance().clear();
    director().setView(nullptr);
    setLogListener(nullptr);
    clock_control::useSystem();
    // Leaves the folder before it is removed.
    fs::current_path(m_formerPath);
    fs::remove_all(m_writablePath);
}

Scene* EngineTest::runScene() {
    Scene* scene = Scene::create();
    director().replaceScene(scene);
    step();
    return scene;
}

void EngineTest::step(int frames, float dt) {
    for (int i = 0; i < frames; ++i) {
        AsyncLoader::instance().waitUntilIdle();
        director().runFrame(dt);
    }
}

void EngineTest::run(float seconds) {
    // Rounds, since the float quotient can fall just short of a whole number and a cast alone
    // would lose a frame: 0.35 s make 21 frames, 0.005 s none.
    step(static_cast<int>(std::lround(seconds / kFrame)));
}

void EngineTest::touch(float x, float y, int finger, int phase) {
    director().events().queueTouch(finger, static_cast<TouchPhase>(phase), director().worldToUI(Vec2(x, y)));
    step();
}

void EngineTest::press(float x, float y, int finger) {
    touch(x, y, finger, 0);
}
void EngineTest::move(float x, float y, int finger) {
    touch(x, y, finger, 1);
}
void EngineTest::release(float x, float y, int finger) {
    touch(x, y, finger, 2);
}

void EngineTest::tap(float x, float y) {
    press(x, y);
    release(x, y);
}

void EngineTest::key(KeyCode code) {
    // Press and release get a frame each, so a key takes two frames, like a tap.
    for (const bool pressed : {true, false}) {
        director().events().queueKey(code, pressed);
        step();
    }
}

void EngineTest::type(const std::string& text) {
    director().events().queueText(text);
    step();
}

void EngineTest::answerHttp(HttpClient::Transport transport) {
    m_usesHttp = true;
    HttpClient::instance().setTransport(std::move(transport));
}
