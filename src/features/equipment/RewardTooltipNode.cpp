/*
 * Gives all callers the same tooltip object, a function-local static that is built on the first
 * getInstance call. They get a plain pointer to it and must not delete it.
 */
#include "features/equipment/RewardTooltipNode.h"

namespace Orvanta {

RewardTooltipNode* RewardTooltipNode::getInstance() {
    static RewardTooltipNode instance;
    return &instance;
}

void RewardTooltipNode::showItemInfo(const ItemDataInfo*, ItemBoxWithText*) {
    NOT_BUILT("RewardTooltipNode::showItemInfo");
}

void RewardTooltipNode::setAidInfo(const AidEntInfo*) {
    NOT_BUILT("RewardTooltipNode::setAidInfo");
}

void RewardTooltipNode::setPolicyEntInfo(const PolicyEntInfo*) {
    NOT_BUILT("RewardTooltipNode::setPolicyEntInfo");
}

void RewardTooltipNode::setCharEntInfo(const CharacterEntInfo*) {
    NOT_BUILT("RewardTooltipNode::setCharEntInfo");
}

void RewardTooltipNode::showTip(Node*, const Vec2&) {
    NOT_BUILT("RewardTooltipNode::showTip");
}

void RewardTooltipNode::hiddenTip() {
    NOT_BUILT("RewardTooltipNode::hiddenTip");
}

}  // namespace Orvanta
