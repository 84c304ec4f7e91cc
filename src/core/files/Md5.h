#pragma once

#include <string>

namespace Orvanta {

// As 32 lower-case hexadecimal digits.
std::string md5(const std::string& text);

}  // namespace Orvanta
