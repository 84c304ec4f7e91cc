#pragma once

#include "engine/base/Ref.h"

namespace engine {

class Node;

// Base of what the dispatcher calls; may be removed and registered again.
class EventListener : public Ref {
public:
    bool isEnabled() const { return m_enabled; }
    void setEnabled(bool enabled) { m_enabled = enabled; }
    // Asked also while its node, or an ancestor, is hidden.
    void setHearsWhileHidden(bool hears) { m_hearsWhileHidden = hears; }
    bool hearsWhileHidden() const { return m_hearsWhileHidden; }
    // Null when it has a fixed priority or is not registered.
    Node* getNode() const { return m_node; }

private:
    friend class EventDispatcher;

    Node* m_node = nullptr;
    int m_fixedPriority = 0;
    unsigned long m_order = 0;  // of registering; 0: not registered
    bool m_enabled = true;
    bool m_hearsWhileHidden = false;
};

}  // namespace engine
