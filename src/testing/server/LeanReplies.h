#pragma once

#include <string>

#include "engine/base/Value.h"

namespace Orvanta {

// What a server says that writes only what it must. "stand-in/lean.json" names the members that an answer
// needs, function by function, each with the value that goes without saying. An answer that isn't in there
// stays whole.
engine::Value leanReply(const std::string& function, const engine::Value& reply);

}  // namespace Orvanta
