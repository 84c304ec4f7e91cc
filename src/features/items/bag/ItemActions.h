#pragma once

namespace Orvanta {

struct FragmentDataInfo;

// What the buttons of an item's details set off. Each brings the bag up to date when the server has agreed.

void openTreasureBoxes(const std::string& boxId, int count);
// Asks the player first; a worn piece is refused.
void offerEquipSale(int equipInstanceId, const std::function<void()>& onSold);
// The popup for what the fragments have just become. Aids and formation entities have none.
void presentMadeItem(const FragmentDataInfo& fragment);

}  // namespace Orvanta
