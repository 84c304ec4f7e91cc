/*
 * Logs each name the first time it is met, from whichever thread.
 */
#include "engine/base/NotBuilt.h"

#include <mutex>
#include <set>
#include <string>

#include "engine/base/Log.h"

namespace engine {

NotBuilt::NotBuilt(const char* name) {
    static std::mutex lock;
    static std::set<std::string> known;
    {
        // Guards only the set; the log is written after the lock is released.
        const std::lock_guard guard(lock);
        if (!known.insert(name).second) return;
    }
    log(std::string("not built yet: ") + name);
}

}  // namespace engine
