#pragma once

#include <string>

namespace Orvanta {

class CharRecruitInfoUI;
class SellItemUI;

// A character to recruit.
CharRecruitInfoUI* showUnlockRoleUI(const std::string& characterId);
// An item of the bag to sell.
SellItemUI* showSellItemUI(const std::string& itemId);

}  // namespace Orvanta
