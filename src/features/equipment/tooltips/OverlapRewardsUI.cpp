#include "features/equipment/tooltips/OverlapRewardsUI.h"

namespace Orvanta {

void OverlapRewardsUI::showRewards(const std::vector<std::string>&) {
    NOT_BUILT("OverlapRewardsUI::showRewards");
}

}  // namespace Orvanta
