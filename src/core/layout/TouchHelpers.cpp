/*
 * Tests, hears, blocks and imitates touches. The listeners are tied to a node, and the result of
 * their began handler decides whether they claim the touch.
 */
#include "core/layout/TouchHelpers.h"

#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/events/TouchListener.h"
#include "engine/scene/Node.h"

namespace Orvanta {

bool isTouchOn(const Node& node, const Touch* touch) {
    // Compared in the node's own space, so its position, scale and rotation are taken into
    // account.
    return Rect(Vec2(), node.getContentSize()).containsPoint(node.convertToNodeSpace(touch->getLocation()));
}

void hearTouches(Node& node, std::function<void()> began) {
    TouchListener* listener = TouchListener::create();
    listener->onTouchBegan = [began = std::move(began)](Touch*, Event*) {
        began();
        // The touch is not claimed, so it goes on to other listeners.
        return false;
    };
    Node::events().addListener(listener, &node);
}

void blockTouches(Node& node) {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    // Swallowing works only for a touch that is claimed here.
    listener->onTouchBegan = [](Touch*, Event*) { return true; };
    Node::events().addListener(listener, &node);
}

void postTap(const Vec2& uiPoint, std::function<void()> ended) {
    Node::scheduler().runOnMainThread([uiPoint, ended = std::move(ended)] {
        const RefPtr<Touch> touch = Touch::createAtUIPoint(0, uiPoint);
        Node::events().dispatchTouch(touch, TouchPhase::began);
        // The inner call keeps the same touch object alive, so the end belongs to the touch that
        // began.
        Node::scheduler().runOnMainThread([touch, ended] {
            Node::events().dispatchTouch(touch, TouchPhase::ended);
            if (ended) ended();
        });
    });
}

}  // namespace Orvanta
