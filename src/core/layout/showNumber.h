/*
 * Binds a whole number to a label as plain decimal digits.
 */
#pragma once

#include <string>

#include "core/layout/ChildBinder.h"

namespace Orvanta {

inline ChildBinding showNumber(const std::string& name, int number) {
    return showText(name, std::to_string(number));
}

}  // namespace Orvanta
