#pragma once

#include <memory>
#include <string>

#include "engine/events/KeyCode.h"
#include "engine/events/Touch.h"

namespace engine {

class EventListener;
class Node;
class TextTarget;

// Brings touches and keys to their listeners: fixed negative priorities, then nodes against the drawing
// order, then positive ones. Handlers may remove or destroy listeners, nodes and themselves.
class EventDispatcher {
public:
    EventDispatcher();
    ~EventDispatcher();

    // Lives until removed or until the node is destroyed.
    void addListener(EventListener* listener, Node* node);
    void addListener(EventListener* listener, int fixedPriority);
    // Harmless when it is not registered.
    void removeListener(EventListener* listener);
    void removeListenersOf(const Node* node);

    void dispatchTouch(Touch* touch, TouchPhase phase);
    // A scroll view begins to move with the touch: the claimers inside its node that yield to scrolling hear
    // "cancelled" and nothing more; its own listener and the others keep the touch.
    void takeOver(Touch* touch, const Node* scrollView);
    void dispatchKey(KeyCode key, bool pressed);
    // While there is a text target, keys pressed reach it alone: backspace, return and escape as its
    // operations. Null: none.
    void setTextTarget(TextTarget* target);
    TextTarget* getTextTarget() const;
    // Claimers hear "cancelled", held keys are released in the next frame.
    void cancelAll();
    // Off during a fade.
    void setTouchesEnabled(bool enabled);

    // Input of the window system: queued, and delivered in order after the turn.
    void queueTouch(int finger, TouchPhase phase, const Vec2& uiPoint);
    void queueKey(KeyCode key, bool pressed);
    void queueText(const std::string& utf8);
    void deliverQueued();

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
