#pragma once

#include <string>

#include "engine/base/Value.h"

namespace Orvanta {

// None when it is absent; unlike a subscript, the question adds nothing to the record.
const engine::Value& memberOf(const engine::Value& map, const std::string& key);

}  // namespace Orvanta
