#pragma once

#include <string>

namespace Orvanta {

class ShopLayer;

// Opens the charge shop on its purchase page. `source` names the opener for the analytics services, if any.
ShopLayer* openChargeShop(const std::string& source = "");
// Closes the top window first, and plays the shop's sound.
void leaveForChargeShop();
// For openers that have their own way to show a window.
ShopLayer* prepareChargeShop(const std::string& source);

}  // namespace Orvanta
