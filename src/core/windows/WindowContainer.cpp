#include "core/windows/WindowContainer.h"

#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"

namespace Orvanta {

void WindowContainer::close(float globalZOrder) {
    if (std::exchange(m_isClosing, true)) return;
    setGlobalZOrder(globalZOrder);
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [](Touch*, Event*) { return true; };
    events().addListener(listener, this);
}

}  // namespace Orvanta
