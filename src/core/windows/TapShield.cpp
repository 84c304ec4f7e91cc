/*
 * Puts a listener on a node that swallows every touch it gets. While postponing, it also keeps the
 * latest tap, which is played again when the postponing ends.
 */
#include "core/windows/TapShield.h"

#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/scene/Node.h"

namespace Orvanta {

// The listener captures this shield, which must therefore live as long as the listener can be
// called. It doesn't ask `isNeeded` itself.
void TapShield::putOn(Node& node) {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, Event*) {
        if (m_postponedTap && !m_isReasonSeen) m_postponedTap->keep(touch);
        return true;
    };
    // The phone has fallen asleep: nobody means that tap any more.
    listener->onTouchCancelled = [this](Touch*, Event*) {
        if (m_postponedTap) m_postponedTap->drop();
    };
    Node::events().addListener(listener, &node);
}

void TapShield::postpone(bool isPostponing) {
    if (isPostponing) {
        // Postponing anew while it is already on starts empty and forgets the tap kept so far.
        m_postponedTap.emplace();
    } else if (m_postponedTap) {
        m_postponedTap->make();
        m_postponedTap.reset();
    }
}

}  // namespace Orvanta
