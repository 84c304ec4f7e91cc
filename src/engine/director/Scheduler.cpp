/*
 * Calls posted tasks, clocks, updates and timers once a turn. runTasks opens the turn for the
 * three lists and then calls the tasks; clocks, updates and timers follow. The lists have no lock
 * and belong to the main thread, while m_taskLock guards m_tasks, the way in for other threads.
 * Unscheduling marks a call as removed and drops its function.
 */
#include "engine/director/Scheduler.h"

#include "engine/base/Census.h"
#include "engine/base/MainThread.h"
#include "engine/scene/Node.h"

namespace engine {
namespace {

// Three steps of 0.1 s reach 0.3 s, whatever their floats add up to.
constexpr double kRounding = 1e-6;

constexpr auto kLast = [](const auto&, const auto&) { return false; };

}  // namespace

CallTarget CallTarget::staged(Node& node) {
    CallTarget target(&node);
    target.m_staged = true;
    return target;
}

// A node that ends takes its calls along, also those that were not scheduled through it.
void Scheduler::noteTarget(const CallTarget& target) {
    if (auto* node = dynamic_cast<Node*>(target.ref())) node->m_hasScheduled = true;
}

void Scheduler::runOnMainThread(Task task) {
    const std::lock_guard guard(m_taskLock);
    m_tasks.push_back(std::move(task));
}

// Swaps the queue out under the lock and calls the tasks without it, so a task can post another
// one; that lands in m_tasks and waits for the next turn.
void Scheduler::runTasks() {
    beginTurn();
    {
        const std::lock_guard guard(m_taskLock);
        m_runningTasks.swap(m_tasks);
    }
    for (Task& slot : m_runningTasks) {
        const Task task = std::exchange(slot, nullptr);
        if (task) task();
    }
    m_runningTasks.clear();
}

void Scheduler::beginTurn() {
    m_clocks.beginTurn(kLast);
    m_updates.beginTurn([](const Update& a, const Update& b) { return a.priority < b.priority; });
    m_timers.beginTurn(kLast);
}

void Scheduler::scheduleUpdate(Tick update, const CallTarget& target, int priority, bool paused) {
    noteTarget(target);
    bool known = false;
    // The pending update stays as it is: added with priority 0, it keeps that when the same target
    // asks again with 5.
    m_updates.forEachOf(target, [&](Update&) { known = true; });
    if (!known) m_updates.add({{std::move(update), target, paused}, priority});
}

void Scheduler::unscheduleUpdate(const CallTarget& target) {
    m_updates.forEachOf(target, [](Update& update) { update.remove(); });
}

void Scheduler::runUpdates(float dt) {
    int count = 0;
    m_updates.forEachRunning([&](Update& update) {
        ++count;
        update.run(dt);
    });
    Census::updates = count;
}

void Scheduler::addClock(Tick clock, Node& node) {
    m_clocks.add({std::move(clock), CallTarget::staged(node), node.isPaused()});
}

void Scheduler::removeClock(Node& node) {
    m_clocks.forEachOf(&node, [](ScheduledCall& clock) { clock.remove(); });
}

void Scheduler::runClocks(float dt) {
    m_clocks.forEachRunning([dt](ScheduledCall& clock) { clock.run(dt); });
}

void Scheduler::schedule(Tick tick, const CallTarget& target, float interval, int repeat, float delay,
                         bool paused, const std::string& key) {
    if (!isMainThread()) {
        // Holds copies, as the caller's references may be gone when runTasks calls it on the main
        // thread.
        runOnMainThread([=, this, tick = std::move(tick)] {
            schedule(tick, target, interval, repeat, delay, paused, key);
        });
        return;
    }
    noteTarget(target);
    if (Timer* pending = findTimer(key, target)) {
        // The new interval, repeat, delay and pause are ignored. A timer may replace its function
        // while that runs: run() puts the old one back only into an empty tick.
        const Tick replaced = std::exchange(pending->tick, std::move(tick));
        return;
    }
    const float period = interval > 0 ? interval : 0;
    // Repeat counts the calls after the first: interval 0.5, repeat 2 and delay 0 give calls after
    // 0.5, 1.0 and 1.5 s. kForever is negative, so runTimer does not count it down.
    m_timers.add({{std::move(tick), target, paused},
                  key,
                  period,
                  repeat < 0 ? kForever : repeat + 1,
                  delay > 0 ? delay : period});
}

Scheduler::Timer* Scheduler::findTimer(const std::string& key, const CallTarget& target) {
    Timer* found = nullptr;
    m_timers.forEachOf(target, [&](Timer& timer) {
        if (timer.key == key) found = &timer;
    });
    return found;
}

void Scheduler::unschedule(const std::string& key, const CallTarget& target) {
    if (Timer* timer = findTimer(key, target)) timer->remove();
}

bool Scheduler::isScheduled(const std::string& key, const CallTarget& target) {
    return findTimer(key, target);
}

void Scheduler::unscheduleAll(const CallTarget& target) {
    unscheduleUpdate(target);
    m_timers.forEachOf(target, [](Timer& timer) { timer.remove(); });
}

void Scheduler::runTimers(float dt) {
    int count = 0;
    m_timers.forEachRunning([&](Timer& timer) {
        ++count;
        timer.wait -= dt;
        // With an interval of 0.3 and steps of 0.1, about 7e-9 is left after the third step;
        // without the tolerance the call would come a turn late.
        if (timer.wait <= kRounding) runTimer(timer, dt);
    });
    Census::timers = count;
}

void Scheduler::runTimer(Timer& timer, float dt) {
    // Catches up after a long turn: with interval 0.1 and dt 0.35, a wait of 0.1 falls to -0.25,
    // and three calls raise it to 0.05. A tick that removes or pauses its timer ends the loop.
    do {
        timer.wait = timer.interval > 0 ? timer.wait + timer.interval : 0;
        // A finished timer is gone before its last call, which may schedule the key again.
        if (timer.callsLeft > 0 && --timer.callsLeft == 0) timer.removed = true;
        timer.run(timer.interval > 0 ? timer.interval : dt);
    } while (timer.interval > 0 && !timer.removed && !timer.paused && timer.wait <= kRounding);
}

void Scheduler::setStagedPaused(Node& node, bool paused) {
    const auto set = [paused](ScheduledCall& call) {
        if (call.target.isStaged()) call.paused = paused;
    };
    m_clocks.forEachOf(&node, set);
    m_updates.forEachOf(&node, set);
    m_timers.forEachOf(&node, set);
}

void Scheduler::unscheduleStagedTimers(Node& node) {
    m_timers.forEachOf(&node, [](Timer& timer) {
        if (timer.target.isStaged()) timer.remove();
    });
}

void Scheduler::reset() {
    for (bool more = true; more;) {
        m_clocks.removeAll();
        m_updates.removeAll();
        m_timers.removeAll();
        // Dies at the end of the round, when the lock is free again for what the dying tasks post;
        // another round then collects that.
        std::vector<Task> dropped;
        {
            const std::lock_guard guard(m_taskLock);
            dropped.swap(m_tasks);
        }
        more = !dropped.empty();
    }
    beginTurn();
    m_timeScale = 1;
}

}  // namespace engine
