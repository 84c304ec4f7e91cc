/*
 * Remembers the thread that claimed to be the main one. The default id, which no running thread
 * has, means that none has yet.
 */
#include "engine/base/MainThread.h"

#include <atomic>
#include <thread>

namespace engine {
namespace {

std::atomic<std::thread::id> s_mainThread{};

}  // namespace

void claimMainThread() {
    s_mainThread = std::this_thread::get_id();
}

bool isMainThread() {
    const std::thread::id main = s_mainThread;
    return main == std::thread::id{} || main == std::this_thread::get_id();
}

}  // namespace engine
