#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

class Node;

// Calls back once a turn, after a time, or in the next turn. Main thread only, but for `runOnMainThread`
// and `schedule`, which another thread's call posts. Targets are not retained but during a call; what is
// scheduled in a turn first runs in the next one, what is unscheduled is not called again.
class Scheduler {
public:
    using Task = std::function<void()>;
    using Tick = std::function<void(float)>;
    static constexpr int kForever = -1;

    Scheduler();
    ~Scheduler();

    // First in, first out, never inside the posting call. Any thread.
    void runOnMainThread(Task task);

    // Every turn, by priority (low first), then by order of scheduling. Again for a target: no effect.
    void scheduleUpdate(Tick update, const void* target, int priority = 0, bool paused = false);
    void unscheduleUpdate(const void* target);

    // First after `delay`, or after one interval when the delay is 0; then `repeat` more calls. With an
    // interval the tick gets exactly the interval. A pending key keeps its time and takes the new function.
    void schedule(Tick tick, const void* target, float interval, int repeat, float delay, bool paused,
                  const std::string& key);
    void schedule(Tick tick, const void* target, float interval, const std::string& key) {
        schedule(std::move(tick), target, interval, kForever, 0, false, key);
    }
    void unschedule(const std::string& key, const void* target);
    bool isScheduled(const std::string& key, const void* target) const;
    // Update and timers of the target.
    void unscheduleAll(const void* target);
    // Keyed timers only: the target's update stays.
    void unscheduleTimers(const void* target);

    void pauseTarget(const void* target);
    void resumeTarget(const void* target);

    // Multiplies dt for actions, engine clocks, updates and timers; a scene change sets it to 1.
    void setTimeScale(float scale) { m_timeScale = scale; }
    float getTimeScale() const { return m_timeScale; }

    // The director's steps of one turn.
    void runTasks();
    void runUpdates(float dt);
    void runTimers(float dt);

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
    float m_timeScale = 1.0f;
};

}  // namespace engine
