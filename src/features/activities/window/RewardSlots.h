#pragma once

#include <string>
#include <vector>

#include "core/layout/ChildBinder.h"

namespace Orvanta {

class ItemBoxWithText;

// The item boxes that a layout has for rewards, named by a format and numbers: {"r%d-ib", 1, 4}.
struct RewardSlots {
    // With one or two in use the boxes move: to the middle of their row, or of their two-by-two grid.
    enum class Placing { fixed, row, grid };
    // What an item that the tables lack shows: an empty slot, the tables' placeholder or the reward's own
    // icon.
    enum class Unknown { nothing, placeholder, rewardIcon };

    const char* format = "%d-ib";
    int first = 0;
    int count = 4;
    Placing placing = Placing::fixed;
    bool hasNames = false;
    bool hasSmallIcons = false;
    Unknown unknown = Unknown::nothing;

    // Each box has its tooltip; the others are hidden. Boxes that move are filled only once.
    ChildBinding show(std::vector<std::string> rewards) const;
};

// How far to the right the first few of these evenly spaced nodes must move to stand in the middle of all.
float getCenteringShift(const std::vector<Node*>& row, std::size_t used);

}  // namespace Orvanta
