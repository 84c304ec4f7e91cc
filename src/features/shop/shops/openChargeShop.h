#pragma once

#include <string>

namespace Orvanta {

class ModuleUI;
class ShopLayer;

// Opens the charge shop on its purchase page. `source` names the opener for the analytics services, if any.
ShopLayer* openChargeShop(const std::string& source = "");
// The same in place of the top window.
void changeToChargeShop(const std::string& source);
// For the button of an offer: closes that window, if it is on top, and plays the shop's sound.
void leaveForChargeShop(ModuleUI& offer);
// For the button beside the player's gold; the top window hides meanwhile.
void openChargeShopFromPurse(const std::string& source);
// For openers that have their own way to show a window.
ShopLayer* prepareChargeShop(const std::string& source);

}  // namespace Orvanta
