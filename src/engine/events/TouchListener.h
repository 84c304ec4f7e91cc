#pragma once

#include <functional>

#include "engine/events/Event.h"
#include "engine/events/EventListener.h"
#include "engine/events/Touch.h"

namespace engine {

// Asked for each touch by itself; claiming it (true from `onTouchBegan`) brings the later phases.
class TouchListener : public EventListener {
public:
    static TouchListener* create() { return autoreleased(new TouchListener); }

    // Binds the four handlers of a layer or widget.
    template <class Target>
    static TouchListener* create(Target* target) {
        TouchListener* listener = create();
        listener->onTouchBegan = [target](Touch* t, Event* e) { return target->onTouchBegan(t, e); };
        listener->onTouchMoved = [target](Touch* t, Event* e) { target->onTouchMoved(t, e); };
        listener->onTouchEnded = [target](Touch* t, Event* e) { target->onTouchEnded(t, e); };
        listener->onTouchCancelled = [target](Touch* t, Event* e) { target->onTouchCancelled(t, e); };
        return listener;
    }

    std::function<bool(Touch*, Event*)> onTouchBegan;
    std::function<void(Touch*, Event*)> onTouchMoved;
    std::function<void(Touch*, Event*)> onTouchEnded;
    std::function<void(Touch*, Event*)> onTouchCancelled;

    // Hides a claimed touch from all that lies behind; read at each touch.
    void setSwallowTouches(bool swallow) { m_swallow = swallow; }
    bool isSwallowTouches() const { return m_swallow; }

    // For scroll views: asked for every touch that begins in its node, also when a listener in there swallows
    // it, but not when the claimer, or a node between the two, has a locked global z-order.
    void setHearsInside(bool hears) { m_hearsInside = hears; }
    bool hearsInside() const { return m_hearsInside; }
    // Gives its touch up to a scroll view around its node, as swallowing listeners always do.
    void setYieldsToScroll(bool yields) { m_yieldsToScroll = yields; }
    bool yieldsToScroll() const { return m_yieldsToScroll || m_swallow; }

private:
    bool m_swallow = false;
    bool m_hearsInside = false;
    bool m_yieldsToScroll = false;
};

}  // namespace engine
