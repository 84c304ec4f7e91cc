#pragma once

namespace engine {

class Node;

// What a handler learns besides the touch or key itself.
class Event {
public:
    explicit Event(Node* currentTarget) : m_currentTarget(currentTarget) {}

    // The node of the listener that is being called; null for a fixed priority.
    Node* getCurrentTarget() const { return m_currentTarget; }

private:
    Node* m_currentTarget;
};

}  // namespace engine
