#include "testing/autoplay/postTap.h"

#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"

namespace Orvanta {

void postTap(const Vec2& uiPoint, std::function<void()> ended) {
    Node::scheduler().runOnMainThread([uiPoint, ended = std::move(ended)] {
        const RefPtr<Touch> touch = Touch::createAtUIPoint(0, uiPoint);
        Node::events().dispatchTouch(touch, TouchPhase::began);
        Node::scheduler().runOnMainThread([touch, ended] {
            Node::events().dispatchTouch(touch, TouchPhase::ended);
            if (ended) ended();
        });
    });
}

}  // namespace Orvanta
