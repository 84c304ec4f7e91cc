#include "engine/platform/ApplicationRun.h"

#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <random>
#include <thread>

#include "engine/audio/AudioEngine.h"
#include "engine/base/Clock.h"
#include "engine/base/MainThread.h"
#include "engine/base/Random.h"
#include "engine/director/Director.h"
#include "engine/io/AsyncLoader.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/Application.h"

namespace engine {
namespace {

void handleLifecycle(Application& application, View::Lifecycle change) {
    switch (change) {
        case View::Lifecycle::background:
            return application.onBackground();
        case View::Lifecycle::foreground:
            return application.onForeground();
        case View::Lifecycle::closed:
            return Director::instance().end();
    }
}

}  // namespace

ApplicationRun::ApplicationRun(std::unique_ptr<Application> application, std::unique_ptr<View> view)
    : m_application(std::move(application)) {
    claimMainThread();
    Random::seed(std::random_device{}());
    Director& director = Director::instance();
    if (view) director.setView(std::move(view));
    m_hasLaunched = m_application->onLaunch();
    if (View* shown = director.getView())
        shown->setLifecycleHandler(
            [this](View::Lifecycle change) { handleLifecycle(*m_application, change); });
}

ApplicationRun::~ApplicationRun() = default;

void ApplicationRun::runFrame(float frameTime) {
    const double wait = m_nextFrame - uptime();
    if (wait > 0) std::this_thread::sleep_for(std::chrono::duration<double>(wait));
    Director& director = Director::instance();
    m_nextFrame = uptime() + director.getAnimationInterval();
    if (View* view = director.getView()) view->pollInput();
    frameTime > 0 ? director.runFrame(frameTime) : director.runFrame();
}

void ApplicationRun::end(int status) {
    m_application.reset();
    HttpClient::instance().shutdown();
    AsyncLoader::instance().stop();
    AudioEngine::instance().reset();
    std::fflush(nullptr);
    _exit(status);
}

}  // namespace engine
