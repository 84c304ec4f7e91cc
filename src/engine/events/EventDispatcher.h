#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/events/EventListener.h"
#include "engine/events/KeyCode.h"
#include "engine/events/Touch.h"

namespace engine {

class Event;
class Node;
class TextTarget;
class TouchListener;

// Brings touches and keys to their listeners: fixed negative priorities, then nodes against the drawing
// order, then positive ones. Handlers may remove or destroy listeners, nodes and themselves.
class EventDispatcher {
public:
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
    // The nodes whose listeners have claimed this finger, the front one first.
    std::vector<Node*> getClaimers(int finger) const;
    void dispatchKey(KeyCode key, bool pressed);
    // While there is a text target, keys pressed reach it alone: backspace, return and escape as its
    // operations. Null: none.
    void setTextTarget(TextTarget* target) { m_textTarget = target; }
    TextTarget* getTextTarget() const { return m_textTarget; }
    // Off during a fade.
    void setTouchesEnabled(bool enabled) { m_touchesEnabled = enabled; }
    bool areTouchesEnabled() const { return m_touchesEnabled; }

    // Input of the window system: queued, and delivered in order after the turn.
    void queueTouch(int finger, TouchPhase phase, const Vec2& uiPoint);
    void queueKey(KeyCode key, bool pressed);
    void queueText(const std::string& utf8);
    void deliverQueued();
    // The fingers that are down do nothing more: their claimers hear "cancelled".
    void cancelTouches();
    // Held keys are released, too.
    void cancelAll();
    void reset();

private:
    // The node lives as long as the listener keeps this order of registering.
    struct Entry {
        RefPtr<EventListener> listener;
        Node* node;
        unsigned long order;
    };
    void add(EventListener* listener, std::vector<RefPtr<EventListener>>& list);
    std::vector<Entry> entriesInOrder(const Vec2* touchPoint) const;
    void addFixed(std::vector<Entry>& entries, bool negative) const;
    bool isStillAsked(const Entry& entry) const;

    void beginTouch(Touch& touch);
    void continueTouch(Touch& touch, TouchPhase phase);
    void callClaimer(const Touch::Claim& claim, Touch& touch, TouchPhase phase);

    void deliverTouch(int finger, TouchPhase phase, const Vec2& uiPoint);
    void deliverKey(KeyCode key, bool pressed);
    void deliverText(const std::string& utf8);

    std::vector<RefPtr<EventListener>> m_fixed;
    std::unordered_map<const Node*, std::vector<RefPtr<EventListener>>> m_ofNodes;
    unsigned long m_lastOrder = 0;
    bool m_touchesEnabled = true;

    std::vector<std::function<void()>> m_queue;
    std::map<int, RefPtr<Touch>> m_fingers;
    std::set<KeyCode> m_heldKeys;
    TextTarget* m_textTarget = nullptr;
};

}  // namespace engine
