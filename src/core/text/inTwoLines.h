#pragma once

#include <string>

namespace Orvanta {

// Breaks a line where its halves are most alike: at a space, or between two letters that aren't Latin. One
// without such a place, or with markup, stays as it is.
std::string inTwoLines(const std::string& text);

}  // namespace Orvanta
