#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>

#include "engine/events/KeyCode.h"
#include "engine/platform/View.h"

namespace engine {

// A surface of somebody else's app, which makes the graphics context, shows what was drawn, and tells what
// the player does. Without a context the game draws off-screen.
class HostedView : public View {
public:
    explicit HostedView(const ContextAttributes& attributes);

    // --- On the thread that draws.
    Kind kind() const override;
    Size getFrameSize() const override;
    void makeCurrent() override;
    void swap() override;
    void pollInput() override;
    // The app has another graphics context.
    void renewContext();

    // --- From any thread; it waits for the next frame.
    void resize(const Size& pixels);
    void touch(int finger, TouchPhase phase, const Vec2& pixel);
    void press(KeyCode key, bool pressed);
    void type(const std::string& text);
    // Returns from a pause when the game has heard it, as there may be no more frames.
    void change(Lifecycle lifecycle);

    // Called when a text field begins to wait for letters, and when it ends.
    std::function<void(bool)> onTyping;

private:
    // Its number, by which it can be waited for.
    std::size_t post(std::function<void()> news);
    void takeNews();

    ContextAttributes m_attributes;
    std::unique_ptr<View> m_offScreen;
    Size m_size;
    bool m_isTyping = false;

    std::mutex m_lock;
    std::condition_variable m_taken;
    std::deque<std::function<void()>> m_news;
    std::size_t m_postedCount = 0;
    std::size_t m_takenCount = 0;
};

}  // namespace engine
