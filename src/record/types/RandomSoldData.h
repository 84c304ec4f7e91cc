#pragma once

#include <string>

namespace Orvanta {

// An item in a random shop.
struct RandomSoldData {
    std::string ItemId;
    int leftNum = 0;
    int LimitNum = 0;
    int unlock_level = 0;
};

}  // namespace Orvanta
