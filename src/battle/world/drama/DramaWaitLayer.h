#pragma once

#include <functional>

#include "engine/base/RefPtr.h"

namespace engine {
class TouchListener;
}

namespace Orvanta {

// Takes touches before anything on the screen does, while it is shown and its condition holds.
class DramaWaitLayer {
public:
    explicit DramaWaitLayer(std::function<bool()> swallows);
    ~DramaWaitLayer();

    void show();
    void remove();

private:
    RefPtr<TouchListener> m_listener;
};

}  // namespace Orvanta
