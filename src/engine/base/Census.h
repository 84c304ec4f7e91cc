#pragma once

#include <atomic>

namespace engine {

// How many of the engine's heavy objects are alive, for finding what is never freed.
struct Census {
    static inline std::atomic<int> nodes = 0;
    static inline std::atomic<int> textures = 0;
    static inline std::atomic<int> armatureFiles = 0;
    // Updates and timers that were running in the last turn.
    static inline std::atomic<int> updates = 0;
    static inline std::atomic<int> timers = 0;
};

}  // namespace engine
