#pragma once

namespace engine {

// Seconds since 1970, as the device tells it: it can jump.
double now();
// Seconds since some start: it never jumps.
double uptime();

// Tests stop both clocks and move them by hand.
namespace clock_control {
void stopAt(double now, double uptime);
void advance(double seconds);
void setNow(double now);
void useSystem();
bool isStopped();
}  // namespace clock_control

}  // namespace engine
