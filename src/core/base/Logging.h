#pragma once

#include <string>

namespace Orvanta {

// One line "level: tag -- text" in the engine's log; none of them is ever a format.
void _Log(const char* level, const char* tag, const char* text);
void LogDebug(const char* tag, const char* text);
void LogError(const char* tag, const char* text);

// Testers' devices keep a diary of the battle, which they can mail.
extern bool isMailBehaviorMode;
void LogBehavior(const std::string& text);

// The device's local time to the second, as lines and names of log files carry it.
std::string logTimeStamp();

}  // namespace Orvanta
