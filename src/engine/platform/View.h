#pragma once

#include <memory>
#include <string>

#include "engine/base/Geometry.h"

namespace engine {

struct ContextAttributes {
    int red = 8, green = 8, blue = 8, alpha = 8, depth = 24, stencil = 8;
};

// Where the picture goes and input comes from.
class View {
public:
    enum class Kind { window, headless, null };

    // A window that cannot open becomes a headless view, logged.
    static std::unique_ptr<View> create(Kind kind, const std::string& title, const ContextAttributes& attributes);
    virtual ~View() = default;

    virtual Kind kind() const = 0;
    // Pixels of the real window or off-screen picture.
    virtual Size getFrameSize() const = 0;
    virtual void makeCurrent() {}
    // Shows what was drawn.
    virtual void swap() {}
    // Queues touches, keys and texts; tells the application of background, foreground and the end.
    virtual void pollInput() {}
};

}  // namespace engine
