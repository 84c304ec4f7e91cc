#pragma once

#include <string>

namespace Orvanta {

// Whether a file of the server says anything else. The order of its members says nothing, nor does a 0 where
// there was none, and time passes with each call.
bool hasContentChanged(const std::string& before, const std::string& after);

}  // namespace Orvanta
