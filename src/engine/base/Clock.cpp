/*
 * Tells wall time and steady time, either from the system or, while stopped, from two stored
 * values that are moved by hand.
 */
#include "engine/base/Clock.h"

#include <atomic>
#include <chrono>

namespace engine {
namespace {

template <class Clock>
double secondsOf() {
    return std::chrono::duration<double>(Clock::now().time_since_epoch()).count();
}

std::atomic<bool> s_stopped = false;
std::atomic<double> s_now = 0;
std::atomic<double> s_uptime = 0;

}  // namespace

double now() {
    return s_stopped ? s_now.load() : secondsOf<std::chrono::system_clock>();
}
double uptime() {
    return s_stopped ? s_uptime.load() : secondsOf<std::chrono::steady_clock>();
}

namespace clock_control {

void stopAt(double now, double uptime) {
    s_now = now;
    s_uptime = uptime;
    // Set last, so that a thread which sees the clocks stopped for the first time also sees both
    // new values.
    s_stopped = true;
}

void advance(double seconds) {
    s_now = s_now + seconds;
    s_uptime = s_uptime + seconds;
}

void setNow(double now) {
    s_now = now;
}
void useSystem() {
    s_stopped = false;
}
bool isStopped() {
    return s_stopped;
}

}  // namespace clock_control
}  // namespace engine
