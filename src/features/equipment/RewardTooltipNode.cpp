#include "features/equipment/RewardTooltipNode.h"

namespace Orvanta {

RewardTooltipNode* RewardTooltipNode::getInstance() {
    static RewardTooltipNode instance;
    return &instance;
}

void RewardTooltipNode::showItemInfo(const ItemDataInfo*, ItemBoxWithText*) {
    NOT_BUILT("RewardTooltipNode::showItemInfo");
}

void RewardTooltipNode::hiddenTip() {
    NOT_BUILT("RewardTooltipNode::hiddenTip");
}

}  // namespace Orvanta
