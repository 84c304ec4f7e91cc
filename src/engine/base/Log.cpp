/*
 * Writes a line to the platform's log first and then hands it to the listener, if one is set.
 */
#include "engine/base/Log.h"

#include <mutex>

#include "engine/platform/PlatformLog.h"

namespace engine {
namespace {

std::mutex s_lock;
std::function<void(const std::string&)> s_listener;

}  // namespace

void log(std::string_view text) {
    const std::string line(text);
    platformLog(LogPriority::debug, "game", line);
    std::function<void(const std::string&)> listener;
    {
        const std::lock_guard guard(s_lock);
        // Copied, so that the listener runs without the lock and may itself log or set another
        // listener.
        listener = s_listener;
    }
    if (listener) listener(line);
}

void setLogListener(std::function<void(const std::string&)> listener) {
    const std::lock_guard guard(s_lock);
    s_listener = std::move(listener);
}

}  // namespace engine
