#pragma once

#include <string>

#include "engine/base/Value.h"

namespace Orvanta {

// None when the text is no JSON.
engine::Value valueOfJson(const std::string& text);
std::string jsonOfValue(const engine::Value& value);

// The same with each character's skills in the order of its table, which the game's rows follow.
std::string jsonOfReply(const engine::Value& reply);

}  // namespace Orvanta
