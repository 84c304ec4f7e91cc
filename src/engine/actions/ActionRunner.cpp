/*
 * Drives the running actions turn by turn. `add` puts an action into a second list, `beginTurn`
 * moves it to the list that `update` walks, and `step` starts it, gives it the scaled time and
 * drops it once done. A removal only marks the entry until the next `beginTurn` erases it, so
 * actions may add and remove others during `update` without disturbing the walk.
 */
#include "engine/actions/ActionRunner.h"

#include "engine/base/Log.h"
#include "engine/director/Director.h"
#include "engine/scene/Node.h"

namespace engine {

void ActionRunner::add(Action* action, Node* target) {
    // A removed entry has given up its action, so the same action may be added again within the
    // turn.
    for (const std::vector<Run>* runs : {&m_runs, &m_added})
        for (const Run& run : *runs)
            if (run.action == action) return log("an action runs once at a time");
    m_added.push_back({RefPtr<Action>(action), target});
    ++target->m_actionCount;
}

template <class Matches>
void ActionRunner::removeIf(Matches matches) {
    // By index, since dropping an action may add others and so move the list's storage.
    for (std::vector<Run>* runs : {&m_runs, &m_added})
        for (std::size_t i = 0; i < runs->size(); ++i)
            if (!(*runs)[i].removed && matches((*runs)[i])) remove((*runs)[i]);
}

// The action is let go of last: it may hold objects whose end changes the lists.
void ActionRunner::remove(Run& run) {
    run.removed = true;
    --run.target->m_actionCount;
    const RefPtr<Action> dropped = std::move(run.action);
}

void ActionRunner::remove(const Action* action, const Node* target) {
    removeIf([=](const Run& run) { return run.action == action && run.target == target; });
}

void ActionRunner::removeAll(const Node* target) {
    removeIf([=](const Run& run) { return run.target == target; });
}

Action* ActionRunner::getByTag(int tag, const Node* target) const {
    for (const std::vector<Run>* runs : {&m_runs, &m_added})
        for (const Run& run : *runs)
            if (!run.removed && run.target == target && run.action->getTag() == tag) return run.action;
    return nullptr;
}

bool ActionRunner::isCurrentStopped() {
    const Run* current = Director::instance().actions().m_current;
    return current && current->removed;
}

void ActionRunner::beginTurn() {
    std::erase_if(m_runs, [](const Run& run) { return run.removed; });
    for (Run& run : m_added)
        if (!run.removed) m_runs.push_back(std::move(run));
    m_added.clear();
}

void ActionRunner::update(float dt) {
    for (Run& run : m_runs) {
        if (run.removed || !run.target->isActive()) continue;
        m_current = &run;
        step(run, dt);
        m_current = nullptr;
    }
}

void ActionRunner::step(Run& run, float dt) {
    // Both are held, because the step may remove the action or let go of the node.
    const RefPtr<Node> target(run.target);
    const RefPtr<Action> action = run.action;
    if (!run.started) {
        run.started = true;
        action->startWithTarget(target);
    }
    // The start itself may have stopped the action.
    if (run.removed) return;
    const Ref* timed = action->hasOwnTimeScale() ? static_cast<Ref*>(action) : target;
    action->step(dt * timed->getUpdateTimeScale());
    if (!run.removed && action->isDone()) remove(run);
}

// Not to be called from within an action: `beginTurn` changes the list that `update` is walking.
void ActionRunner::reset() {
    removeIf([](const Run&) { return true; });
    beginTurn();
}

}  // namespace engine
