#pragma once

#include "engine/scene/Layer.h"

namespace Orvanta {

// Holds one window and moves in its place while it comes and goes.
class WindowContainer : public Layer {
public:
    static WindowContainer* create() { return createObject<WindowContainer>(); }

    // From now on the window takes no touch, so that a hasty second tap does nothing; and none goes through.
    void close(float globalZOrder);
    bool clipsTouchAt(const Vec2&) const override { return m_isClosing; }

private:
    bool m_isClosing = false;
};

}  // namespace Orvanta
