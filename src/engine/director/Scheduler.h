#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <vector>

#include "engine/director/CallList.h"
#include "engine/director/CallTarget.h"

namespace engine {

// Calls back once a turn, after a time, or in the next turn. Main thread only, but for `runOnMainThread`
// and `schedule`, which another thread's call posts. What is scheduled in a turn first runs in the next one,
// what is unscheduled is not called again.
class Scheduler {
public:
    using Task = std::function<void()>;
    using Tick = std::function<void(float)>;
    static constexpr int kForever = -1;

    // First in, first out, never inside the posting call. Any thread.
    void runOnMainThread(Task task);

    // Every turn, by priority (low first), then by order of scheduling. Again for a target: no effect.
    void scheduleUpdate(Tick update, const CallTarget& target, int priority = 0, bool paused = false);
    void unscheduleUpdate(const CallTarget& target);

    // First after `delay`, or after one interval when the delay is 0; then `repeat` more calls. With an
    // interval the tick gets exactly the interval. A pending key keeps its time and takes the new function.
    void schedule(Tick tick, const CallTarget& target, float interval, int repeat, float delay, bool paused,
                  const std::string& key);
    void schedule(Tick tick, const CallTarget& target, float interval, const std::string& key) {
        schedule(std::move(tick), target, interval, kForever, 0, false, key);
    }
    void unschedule(const std::string& key, const CallTarget& target);
    bool isScheduled(const std::string& key, const CallTarget& target);
    // Update and timers of the target.
    void unscheduleAll(const CallTarget& target);

    // Steps a node that drives itself (armature, particles) before the updates of the turn, unless the node
    // is paused. Such nodes add their clock in `onEnter` and remove it in `onExit`.
    void addClock(Tick clock, Node& node);
    void removeClock(Node& node);

    // For nodes: what they scheduled through themselves sleeps off stage; clean-up ends its timers.
    void setStagedPaused(Node& node, bool paused);
    void unscheduleStagedTimers(Node& node);

    // Multiplies dt for actions, engine clocks, updates and timers; a scene change sets it to 1.
    void setTimeScale(float scale) { m_timeScale = scale; }
    float getTimeScale() const { return m_timeScale; }

    // The director's steps of one turn, in this order.
    void runTasks();
    void runClocks(float dt);
    void runUpdates(float dt);
    void runTimers(float dt);
    // Drops everything, also what the dropped functions schedule while they go.
    void reset();

private:
    struct Update : ScheduledCall {
        int priority = 0;
    };
    struct Timer : ScheduledCall {
        std::string key;
        float interval = 0;
        int callsLeft = kForever;
        double wait = 0;
    };
    static void noteTarget(const CallTarget& target);
    void beginTurn();
    void runTimer(Timer& timer, float dt);
    Timer* findTimer(const std::string& key, const CallTarget& target);

    std::mutex m_taskLock;
    std::vector<Task> m_tasks;
    std::vector<Task> m_runningTasks;
    CallList<ScheduledCall> m_clocks;
    CallList<Update> m_updates;
    CallList<Timer> m_timers;
    float m_timeScale = 1.0f;
};

}  // namespace engine
