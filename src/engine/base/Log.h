#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

// Writes one finished line; the text is never a format. Any thread.
void log(std::string_view text);

// Tests listen to the lines; null gives them back to the platform's log alone.
void setLogListener(std::function<void(const std::string&)> listener);

}  // namespace engine
