#pragma once

#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"

namespace Orvanta {

// Knows a node without keeping it: a listener that hears nothing loses its node when that is destroyed.
class WeakNode {
public:
    explicit WeakNode(Node& node) : m_listener(TouchListener::create()) {
        m_listener->setEnabled(false);
        Node::events().addListener(m_listener, &node);
    }
    WeakNode(const WeakNode&) = delete;
    WeakNode& operator=(const WeakNode&) = delete;
    ~WeakNode() { Node::events().removeListener(m_listener); }

    Node* get() const { return m_listener->getNode(); }

private:
    RefPtr<TouchListener> m_listener;
};

}  // namespace Orvanta
