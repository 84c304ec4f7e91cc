#pragma once

#include <string>

namespace Orvanta {

// The name to show: without the publisher's mark that players without a name of their own carry.
std::string getNoname(const std::string& name);
// The account without that mark.
std::string getNoTovixId(const std::string& account);
// "vip3".
std::string getPlayerChargeLevelStr();

}  // namespace Orvanta
