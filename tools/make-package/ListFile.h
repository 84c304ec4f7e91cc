#pragma once

#include <functional>
#include <string>

// Reads the lists of this name in all folders of the package. A line is one thing to make, and begins with
// its name, counted from the list's folder; `take` gets it counted from the package. "#" begins a remark. A
// brace in the name makes several lines of one: "star{1..5}.png" or "{red,blue}.png"; "{}" further on repeats
// the chosen piece. Errors that `take` throws are printed with file and line; false when there were any.
bool readLists(const std::string& package, const std::string& name,
               const std::function<void(const std::string& line)>& take);
