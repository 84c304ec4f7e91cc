#pragma once

#include <set>
#include <string>

namespace Orvanta {

// Separated by blanks.
std::set<std::string> namesIn(const char* names);

// The functions that change nothing.
const std::set<std::string>& readers();
// These, and those that say how something stands and may say it twice.
const std::set<std::string>& harmlessFunctions();

}  // namespace Orvanta
