/*
 * Deals rewards to numbered boxes in order, ending at the first number the holder lacks.
 */
#include "modes/pve/fillRewardBoxes.h"

#include "core/layout/ChildBinder.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"

namespace Orvanta {

void fillRewardBoxes(Node& holder, const std::vector<std::string>& rewards, BoxTouch touch) {
    auto reward = rewards.begin();
    for (int number = 1;
         auto* box = ChildBinder(&holder).optional<ItemBoxWithText*>("rwBox" + std::to_string(number));
         ++number) {
        // A reward that cannot be shown costs no box: if the first is unknown, box 1 takes the
        // second.
        bool isFilled = false;
        while (!isFilled && reward != rewards.end()) isFilled = showAnyRewardInBox(*box, *reward++);
        box->setVisible(isFilled);
        box->setTouchEnabled(touch == BoxTouch::tooltip);
    }
}

}  // namespace Orvanta
