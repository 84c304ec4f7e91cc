#pragma once

#include <string>

namespace engine {

enum class LogPriority { debug = 3, info = 4, warning = 5, error = 6 };

// The phone's log, or standard error. One line each; the text is never a format.
void platformLog(LogPriority priority, const std::string& tag, const std::string& text);

// What whoever started the program has to read, unless the log is there already.
void tellTerminal(const std::string& text);

// On the desktop, in place of standard error; what the file held is gone. Before any thread starts.
bool sendLogToFile(const std::string& path);

}  // namespace engine
