#pragma once

#include <string>

#include "engine/base/Value.h"

namespace Orvanta {

// None when the text is no JSON.
engine::Value valueOfJson(const std::string& text);
std::string jsonOfValue(const engine::Value& value);

}  // namespace Orvanta
