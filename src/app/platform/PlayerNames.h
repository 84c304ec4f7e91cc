#pragma once

#include <string>

namespace Orvanta {

// The name to show: without the publisher's mark that players without a name of their own carry.
std::string getNoname(const std::string& name);

}  // namespace Orvanta
