#pragma once

#include <string>

namespace Orvanta {

// What the store puts before and behind the package's name; empty for the plain package.
void setASOPackagePrefix(const std::string& prefix);
const std::string& getASOPackagePrefix();
void setASOPackageEndfix(const std::string& endfix);
const std::string& getASOPackageEndfix();

}  // namespace Orvanta
