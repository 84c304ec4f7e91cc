#pragma once

#include <functional>

#include "engine/base/RefPtr.h"
#include "engine/director/CallTarget.h"

namespace engine {

// A callback in one of the scheduler's lists. It may remove or replace itself, or free its target, while it
// runs: the running function lives until it returns.
struct ScheduledCall {
    using Tick = std::function<void(float)>;

    Tick tick;
    CallTarget target;
    bool paused = false;
    bool removed = false;

    bool belongsTo(const CallTarget& other) const { return !removed && target.id() == other.id(); }

    void run(float dt) {
        const RefPtr<Ref> held(target.ref());
        Tick running = std::exchange(tick, nullptr);
        running(dt);
        if (!removed && !tick) tick = std::move(running);
    }

    // The function is let go of last: it may hold objects whose end changes the lists.
    void remove() {
        removed = true;
        const Tick dropped = std::exchange(tick, nullptr);
    }
};

}  // namespace engine
