#pragma once

#include <string>

namespace Orvanta {

// What the store appends to the package's name; empty for the plain package.
std::string getASOPackageEndfix();

}  // namespace Orvanta
