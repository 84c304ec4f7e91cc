#pragma once

#include <string>

#include "config/tables/ParameterTables.h"
#include "engine/base/Value.h"

namespace Orvanta {

// A named parameter without its fraction, within the bounds of an int.
inline int getWholeParam(const std::string& key, int missing) {
    return engine::Value(getFormulaParam(key, static_cast<float>(missing))).asInt();
}

}  // namespace Orvanta
