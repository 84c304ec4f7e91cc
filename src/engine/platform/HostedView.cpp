#include "engine/platform/HostedView.h"

#include <EGL/egl.h>

#include "engine/base/Log.h"
#include "engine/base/MainThread.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"

namespace engine {
namespace {

// For a pause: the player has left, and waits for his other app.
constexpr auto kLongestWait = std::chrono::seconds(1);

}  // namespace

HostedView::HostedView(const ContextAttributes& attributes)
    : m_attributes(attributes), m_size(Director::instance().getWinSize()) {
    if (eglGetCurrentContext() != EGL_NO_CONTEXT) return;
    log("The app has no graphics context: the game is drawn off-screen");
    m_offScreen = View::create(Kind::headless, "", attributes);
}

View::Kind HostedView::kind() const {
    return m_offScreen ? m_offScreen->kind() : Kind::window;
}

Size HostedView::getFrameSize() const {
    return m_offScreen ? m_offScreen->getFrameSize() : m_size;
}

void HostedView::makeCurrent() {
    if (m_offScreen) m_offScreen->makeCurrent();
}

void HostedView::swap() {
    if (m_offScreen) m_offScreen->swap();
}

void HostedView::renewContext() {
    if (m_offScreen) {
        m_offScreen = nullptr;
        m_offScreen = View::create(Kind::headless, "", m_attributes);
    }
    Director::instance().renewGraphics();
    // Another activity may show it, whose keyboard is closed.
    m_isTyping = false;
}

void HostedView::pollInput() {
    takeNews();
    const bool isTyping = Director::instance().events().getTextTarget();
    if (std::exchange(m_isTyping, isTyping) != isTyping && onTyping) onTyping(isTyping);
}

void HostedView::resize(const Size& pixels) {
    if (pixels.width > 0 && pixels.height > 0) post([=, this] { m_size = pixels; });
}

void HostedView::touch(int finger, TouchPhase phase, const Vec2& pixel) {
    post([=, this] { queueTouch(finger, phase, {pixel.x / m_size.width, pixel.y / m_size.height}); });
}

void HostedView::press(KeyCode key, bool pressed) {
    post([=] { Director::instance().events().queueKey(key, pressed); });
}

void HostedView::type(const std::string& text) {
    post([=] { Director::instance().events().queueText(text); });
}

void HostedView::change(Lifecycle lifecycle) {
    const std::size_t number = post([=, this] { report(lifecycle); });
    if (isMainThread()) return takeNews();
    std::unique_lock guard(m_lock);
    if (lifecycle == Lifecycle::background)
        m_taken.wait_for(guard, kLongestWait, [&] { return m_takenCount >= number; });
}

std::size_t HostedView::post(std::function<void()> news) {
    const std::lock_guard guard(m_lock);
    m_news.push_back(std::move(news));
    return ++m_postedCount;
}

void HostedView::takeNews() {
    std::unique_lock guard(m_lock);
    while (!m_news.empty()) {
        const std::function<void()> next = std::move(m_news.front());
        m_news.pop_front();
        guard.unlock();
        next();
        guard.lock();
        ++m_takenCount;
    }
    m_taken.notify_all();
}

}  // namespace engine
