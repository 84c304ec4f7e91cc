#pragma once

#include <cstddef>
#include <memory>

namespace engine {

class Action;
class Node;

// Steps the actions of all nodes that are on stage and not paused.
class ActionRunner {
public:
    ActionRunner();
    ~ActionRunner();

    void add(Action* action, Node* target);
    void remove(Action* action);
    void removeAll(const Node* target);
    void removeByTag(int tag, const Node* target);
    Action* getByTag(int tag, const Node* target) const;
    std::size_t count(const Node* target) const;

    void update(float dt);

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
