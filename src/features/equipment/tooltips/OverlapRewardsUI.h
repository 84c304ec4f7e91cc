#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// Shows what a chest holds, above everything else.
class OverlapRewardsUI {
public:
    static void showRewards(const std::vector<std::string>& rewards);
};

}  // namespace Orvanta
