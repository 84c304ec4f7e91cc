#pragma once

#include <functional>
#include <string>

namespace engine {

// Logs that something which the game names is not in the package, or can't be read. Any thread.
void reportMissing(const std::string& text);
// For what keeps the game from working, such as a whole table. Unless somebody listens, it also stands on the
// terminal, once.
void reportBroken(const std::string& text);

// Tests hear of it, one report at a time; null ends that.
void setMissingListener(std::function<void(const std::string&)> listener);

}  // namespace engine
