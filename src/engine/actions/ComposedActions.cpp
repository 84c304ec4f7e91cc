/*
 * Builds the actions that are made of others and those that take no time. Each `step` gets the
 * seconds at hand and answers what it hasn't used; that rest goes on to the next part or round, so
 * that no time is lost at the joints. `startWithTarget` sets the progress back, which lets a
 * repeat run the same inner action again. The composed actions ask
 * `ActionRunner::isCurrentStopped` after a part has run, since that part may have stopped the
 * whole action being stepped.
 */
#include <algorithm>

#include "engine/actions/ActionRunner.h"
#include "engine/actions/Actions.h"
#include "engine/base/RefVector.h"
#include "engine/scene/Node.h"

namespace engine::actions {
namespace {

// Acts in its first step and hands on the whole dt, so that what follows in a sequence runs in the
// same turn.
class InstantAction : public Action {
public:
    void startWithTarget(Node* target) override {
        Action::startWithTarget(target);
        m_done = false;
    }
    float step(float dt) override {
        // Set before `act`, so that whatever `act` sets off already finds this action done.
        m_done = true;
        act();
        return dt;
    }
    bool isDone() const override { return m_done; }

protected:
    virtual void act() = 0;

private:
    bool m_done = false;
};

class Call : public InstantAction {
public:
    explicit Call(std::function<void()> function) : m_function(std::move(function)) {}
    Action* clone() const override { return call(m_function); }

protected:
    void act() override {
        // An empty function does nothing. A function may stop the action it belongs to, as the
        // runner holds that one until the step is over.
        if (m_function) m_function();
    }

private:
    std::function<void()> m_function;
};

class SetVisible : public InstantAction {
public:
    explicit SetVisible(bool visible) : m_visible(visible) {}
    Action* clone() const override { return m_visible ? show() : hide(); }

protected:
    void act() override { getTarget()->setVisible(m_visible); }

private:
    bool m_visible;
};

class RemoveSelf : public InstantAction {
public:
    explicit RemoveSelf(bool cleanup) : m_cleanup(cleanup) {}
    Action* clone() const override { return removeSelf(m_cleanup); }

protected:
    // The runner holds the node for the whole step, so the steps that follow can still use it.
    void act() override { getTarget()->removeFromParent(m_cleanup); }

private:
    bool m_cleanup;
};

// Several actions as one. Missing ones are left out.
class Group : public Action {
public:
    explicit Group(const std::vector<Action*>& parts) {
        for (Action* part : parts)
            if (part) m_parts.pushBack(part);
    }

protected:
    // Parts carry their own progress, so a cloned group needs parts of its own.
    std::vector<Action*> cloneParts() const {
        std::vector<Action*> parts;
        for (const auto& part : m_parts) parts.push_back(part->clone());
        return parts;
    }
    RefVector<Action> m_parts;
};

// Runs its parts in order, several in one turn if the time allows. With parts of 0.3 s, a call and
// 0.5 s, a dt of 0.4 ends the first, runs the call and gives the remaining 0.1 to the last. An
// empty sequence is done at once and answers the whole dt.
class Sequence : public Group {
public:
    using Group::Group;
    Action* clone() const override { return sequence(cloneParts()); }
    void startWithTarget(Node* target) override {
        Action::startWithTarget(target);
        m_next = 0;
        m_started = false;
    }
    bool isDone() const override { return m_next >= m_parts.size(); }

    float step(float dt) override {
        bool removed = false;
        while (!isDone()) {
            Action* part = m_parts.at(m_next);
            // The removal has stopped this sequence or taken it off stage: only what needs no time still
            // runs.
            if (removed && !dynamic_cast<InstantAction*>(part)) return 0;
            // A part starts only when its turn comes, so it finds the node as the earlier parts
            // left it. One that goes on in the next turn isn't started again.
            if (!std::exchange(m_started, true)) part->startWithTarget(getTarget());
            dt = part->step(dt);
            // Counts only a removal that is itself a part of this sequence, not one within an
            // inner group.
            removed = removed || dynamic_cast<RemoveSelf*>(part);
            // A stop normally ends the sequence here. After its own removal that check is left
            // out, or the instant steps behind it would be lost.
            if (!part->isDone() || (!removed && ActionRunner::isCurrentStopped())) return 0;
            m_started = false;
            ++m_next;
        }
        return dt;
    }

private:
    std::size_t m_next = 0;
    bool m_started = false;
};

// Runs its parts side by side, each with the full dt, and is done when the last of them is.
class Spawn : public Group {
public:
    using Group::Group;
    Action* clone() const override { return spawn(cloneParts()); }
    void startWithTarget(Node* target) override {
        Action::startWithTarget(target);
        for (const auto& part : m_parts) part->startWithTarget(target);
    }
    bool isDone() const override {
        return std::all_of(m_parts.begin(), m_parts.end(), [](const auto& part) { return part->isDone(); });
    }

    float step(float dt) override {
        float left = dt;
        for (const auto& part : m_parts) {
            if (part->isDone()) continue;
            // The longest part decides what is left. With parts of 0.2 and 0.5 s, a dt of 0.6
            // leaves 0.4 and 0.1, so 0.1 is answered. A part that isn't done answers 0.
            left = std::min(left, part->step(dt));
            if (ActionRunner::isCurrentStopped()) return 0;
        }
        return left;
    }
};

// Starts one inner action anew for each round. If that has no length, a counted repeat does all
// its rounds in one turn.
class Repeat : public Action {
public:
    static constexpr int kForever = -1;

    Repeat(Action* inner, int times) : m_inner(inner), m_times(times) {}
    // Made directly, since `repeat` would turn `kForever` into 0 rounds.
    Action* clone() const override { return autoreleased(new Repeat(m_inner->clone(), m_times)); }
    void startWithTarget(Node* target) override {
        Action::startWithTarget(target);
        m_done = 0;
        m_started = false;
    }
    bool isDone() const override { return m_times != kForever && m_done >= m_times; }

    float step(float dt) override {
        while (!isDone()) {
            if (!std::exchange(m_started, true)) m_inner->startWithTarget(getTarget());
            const float left = m_inner->step(dt);
            if (!m_inner->isDone() || ActionRunner::isCurrentStopped()) return 0;
            m_started = false;
            if (m_times != kForever) ++m_done;
            // An endless round without length runs once a turn.
            else if (left >= dt)
                return 0;
            // The rest goes into the next round: with rounds of 0.25 s, a dt of 0.6 makes two of
            // them and the first 0.1 s of a third.
            dt = left;
        }
        return dt;
    }

private:
    RefPtr<Action> m_inner;
    int m_times;
    int m_done = 0;
    bool m_started = false;
};

}  // namespace

Action* call(std::function<void()> function) {
    return autoreleased(new Call(std::move(function)));
}
Action* show() {
    return autoreleased(new SetVisible(true));
}
Action* hide() {
    return autoreleased(new SetVisible(false));
}
Action* removeSelf(bool cleanup) {
    return autoreleased(new RemoveSelf(cleanup));
}
Action* sequence(const std::vector<Action*>& steps) {
    return autoreleased(new Sequence(steps));
}
Action* spawn(const std::vector<Action*>& actions) {
    return autoreleased(new Spawn(actions));
}
Action* repeat(Action* action, int times) {
    // Negative counts become 0, which is done at once; otherwise -1 would be taken for `kForever`.
    return autoreleased(new Repeat(action, std::max(times, 0)));
}
Action* repeatForever(Action* action) {
    return autoreleased(new Repeat(action, Repeat::kForever));
}

}  // namespace engine::actions
