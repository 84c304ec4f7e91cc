#pragma once

#include <string>
#include <string_view>

#include "engine/base/Value.h"

namespace engine {

// XML property lists: one top dictionary of dict, array, true, false, integer, real and string.

// Empty on missing or malformed input.
ValueMap parsePropertyList(const std::string& text);
// Values without content are left out; whole-number keys become decimal text.
std::string writePropertyList(const ValueMap& map);

}  // namespace engine
