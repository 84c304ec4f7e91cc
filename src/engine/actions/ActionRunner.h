#pragma once

#include <cstddef>
#include <vector>

#include "engine/actions/Action.h"
#include "engine/base/RefPtr.h"

namespace engine {

class Node;

// Steps the actions of all nodes that are on stage and not paused.
class ActionRunner {
public:
    // An action counts from here on; it starts in the next turn that finds its node active.
    void add(Action* action, Node* target);
    void remove(const Action* action, const Node* target);
    void removeAll(const Node* target);
    Action* getByTag(int tag, const Node* target) const;

    // Whether the action that is being stepped has been stopped meanwhile: its remaining parts then don't
    // run.
    static bool isCurrentStopped();

    // The director's steps of one turn.
    void beginTurn();
    void update(float dt);
    void reset();

private:
    struct Run {
        RefPtr<Action> action;
        Node* target;
        bool started = false;
        bool removed = false;
    };
    template <class Matches>
    void removeIf(Matches matches);
    void remove(Run& run);
    void step(Run& run, float dt);

    std::vector<Run> m_runs;
    std::vector<Run> m_added;
    const Run* m_current = nullptr;
};

}  // namespace engine
