/*
 * Marks the container as closing, once: later calls change neither its order nor its touches.
 */
#include "core/windows/WindowContainer.h"

#include "core/layout/TouchHelpers.h"

namespace Orvanta {

void WindowContainer::close(float globalZOrder) {
    if (std::exchange(m_isClosing, true)) return;
    setGlobalZOrder(globalZOrder);
    blockTouches(*this);
}

}  // namespace Orvanta
