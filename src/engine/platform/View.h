#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/events/Touch.h"

namespace engine {

struct ContextAttributes {
    int red = 8, green = 8, blue = 8, alpha = 8, depth = 24, stencil = 8;
};

// Where the picture goes and input comes from.
class View {
public:
    enum class Kind { window, headless, null };
    enum class Lifecycle { background, foreground, closed };

    // A window that cannot open becomes a headless view, logged.
    static std::unique_ptr<View> create(Kind kind, const std::string& title,
                                        const ContextAttributes& attributes);
    virtual ~View() = default;

    virtual Kind kind() const = 0;
    // Pixels of the real window or off-screen picture.
    virtual Size getFrameSize() const = 0;
    // Where the whole design area shows, as large as the frame allows; pixels from the lower left.
    Rect getPictureRect() const;
    virtual void makeCurrent() {}
    // Shows what was drawn.
    virtual void swap() {}
    // Queues touches, keys and texts; reports background, foreground and the player's wish to end.
    virtual void pollInput() {}
    void setLifecycleHandler(std::function<void(Lifecycle)> handler) {
        m_lifecycleHandler = std::move(handler);
    }

protected:
    // At a share of the frame's width and height, from the top left.
    void queueTouch(int finger, TouchPhase phase, const Vec2& share) const;
    void report(Lifecycle change) const {
        if (m_lifecycleHandler) m_lifecycleHandler(change);
    }

private:
    std::function<void(Lifecycle)> m_lifecycleHandler;
};

}  // namespace engine
