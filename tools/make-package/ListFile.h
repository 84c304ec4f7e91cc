#pragma once

#include <functional>
#include <string>

// Reads a list of things to make: one a line, "#" begins a remark. A brace in the name makes several lines of
// one: "star{1..5}.png" or "{red,blue}.png"; "{}" further on repeats the chosen piece.
// Errors that `take` throws are printed with file and line; false when there were any.
bool readList(const std::string& path, const std::function<void(const std::string& line)>& take);
