/*
 * Logs each report and passes it to the listener. That runs under s_lock, so it must not report or
 * change the listener itself.
 */
#include "engine/base/Missing.h"

#include <mutex>
#include <set>

#include "engine/base/Log.h"
#include "engine/platform/PlatformLog.h"

namespace engine {
namespace {

std::mutex s_lock;
std::function<void(const std::string&)> s_listener;

}  // namespace

void reportMissing(const std::string& text) {
    log(text);
    const std::lock_guard guard(s_lock);
    if (s_listener) s_listener(text);
}

void reportBroken(const std::string& text) {
    static std::set<std::string> s_told;
    log(text);
    const std::lock_guard guard(s_lock);
    if (s_listener) return s_listener(text);
    // Only texts that no listener took are remembered, and insert() tells whether this one is new.
    if (s_told.insert(text).second) tellTerminal(text);
}

void setMissingListener(std::function<void(const std::string&)> listener) {
    const std::lock_guard guard(s_lock);
    s_listener = std::move(listener);
}

}  // namespace engine
