#pragma once

#include <string>
#include <string_view>

#include "engine/base/Value.h"

namespace engine {

// XML property lists: one top dictionary of dict, array, true, false, integer, real and string.

// Empty on missing or malformed input. A fault is reported under the file's name, if there is one.
ValueMap parsePropertyList(const std::string& text, const std::string& file = "");
// Values without content are left out; whole-number keys become decimal text.
std::string writePropertyList(const ValueMap& map);

}  // namespace engine
