#include "engine/director/Director.h"

#include <algorithm>

#include "engine/actions/ActionRunner.h"
#include "engine/audio/AudioEngine.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/ReleasePool.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/io/AsyncLoader.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/View.h"
#include "engine/render/GraphicsContext.h"
#include "engine/render/Renderer.h"
#include "engine/render/ScreenCapture.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/FadeTransition.h"

namespace engine {
namespace {

// A load neither swallows short actions nor lets fighters jump.
constexpr double kLongestStep = 0.1;

}  // namespace

Director& Director::instance() {
    static auto* director = new Director;  // detached threads may post tasks while the process ends
    return *director;
}

Director::Director()
    : m_scheduler(std::make_unique<Scheduler>()),
      m_actions(std::make_unique<ActionRunner>()),
      m_events(std::make_unique<EventDispatcher>()) {}

Director::~Director() = default;

void Director::setView(std::unique_ptr<View> view) {
    m_renderer = nullptr;
    m_view = std::move(view);
    AudioEngine::instance().reset();
    if (!m_view) return;
    if (m_view->kind() == View::Kind::window) AudioEngine::instance().openDevice();
    m_view->makeCurrent();
    const bool draws = m_view->kind() != View::Kind::null;
    m_renderer = std::make_unique<Renderer>(draws ? Renderer::Backend::gl : Renderer::Backend::null);
}

void Director::renewGraphics() {
    GraphicsContext::lose();
    m_renderer->renewContext();
}

Scene* Director::runningScene() const {
    return m_scene;
}

bool Director::isStage(const Node* root) const {
    return root && (root == m_scene || root == m_fade);
}

void Director::replaceScene(Scene* scene) {
    if (!scene) return log("no scene to run");
    m_nextScene = scene;
    // A hasty finger would leave twice.
    m_events->setTouchesEnabled(false);
}

bool Director::isLastPictureKept() const {
    return m_nextScene || (m_fade && m_fade->isFirstHalf());
}

void Director::stopAnimation() {
    if (m_stopped) return;
    m_stopped = true;
    // At once: the next frame may come hours later.
    m_events->deliverQueued();
    m_events->cancelAll();
    AudioEngine::instance().suspend();
}

void Director::startAnimation() {
    m_stopped = false;
    AudioEngine::instance().wake();
}

void Director::runFrame() {
    const double start = uptime();
    const double passed = m_lastFrame < 0 ? 0 : start - m_lastFrame;
    m_lastFrame = start;
    runFrame(static_cast<float>(std::min(passed, kLongestStep)));
}

void Director::runFrame(float dt) {
    if (m_stopped) return;
    if (clock_control::isStopped()) clock_control::advance(dt);
    const int turns = std::max(m_updatesPerFrame, 1);
    for (int i = 0; i < turns; ++i) runTurn(dt);
    m_events->deliverQueued();
    AudioEngine::instance().update(dt);
    drawPicture();
    ReleasePool::instance().drain();
    if (!isLastPictureKept()) TextureCache::instance().purge();
}

void Director::runTurn(float dt) {
    m_actions->beginTurn();
    AsyncLoader::instance().beginTurn();
    HttpClient::instance().update();
    m_scheduler->runTasks();
    const float scaled = dt * m_scheduler->getTimeScale();
    m_actions->update(scaled);
    m_scheduler->runClocks(scaled);
    m_scheduler->runUpdates(scaled);
    m_scheduler->runTimers(scaled);
    if (m_fade) m_fade->advance(scaled);
    if (m_fade && m_fade->isDone()) endFade();
    changeScene();
    ReleasePool::instance().drain();
}

void Director::changeScene() {
    if (!m_nextScene) return;
    endFade();
    const RefPtr<Scene> next = std::exchange(m_nextScene, nullptr);
    const RefPtr<FadeTransition> fade = dynamic_cast<FadeTransition*>(next.get());
    leaveScene();
    m_scheduler->setTimeScale(1);
    m_scene = fade ? fade->getIncomingScene() : next.get();
    m_fade = fade;
    m_events->setTouchesEnabled(!fade);
    m_scene->onEnter();
    if (fade) fade->onEnter();
}

void Director::leaveScene() {
    if (!m_scene) return;
    m_scene->onExit();
    m_scene->cleanup();
}

void Director::endFade() {
    if (!m_fade) return;
    const RefPtr<FadeTransition> fade = std::exchange(m_fade, nullptr);
    fade->onExit();
    fade->cleanup();
    m_events->setTouchesEnabled(true);
}

void Director::drawPicture() {
    if (!m_renderer) return;
    if (m_scene && !isLastPictureKept()) m_renderer->collect(*m_scene);
    if (m_paintsCapturesOnly && !isCaptureWanted()) return;
    m_renderer->present(m_fade ? m_fade->getCover() : Color4B(0, 0, 0, 0));
    serveCaptures();
    m_view->swap();
}

void Director::reset() {
    endFade();
    m_nextScene = nullptr;
    leaveScene();
    m_scene = nullptr;
    m_events->reset();
    m_actions->reset();
    m_scheduler->reset();
    ReleasePool::instance().drain();

    m_winSize = Size(1136, 640);
    m_animationInterval = 1.0 / 30;
    m_lastFrame = -1;
    m_updatesPerFrame = 1;
    m_stopped = m_ending = m_paintsCapturesOnly = m_displayStats = m_debugInfoShown = false;
}

}  // namespace engine
