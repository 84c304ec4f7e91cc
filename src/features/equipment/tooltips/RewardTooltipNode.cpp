#include "features/equipment/tooltips/RewardTooltipNode.h"

#include "config/ConfigDataManager.h"
#include "core/widgets/ItemBoxWithText.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/equipment/tooltips/IconEquipFragmentTooltipUI.h"
#include "features/equipment/tooltips/IconTooltipUI.h"

namespace Orvanta {
namespace {

bool isEquipFragment(const ItemDataInfo& item) {
    if (item.Type != ItemType::Fragment) return false;
    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(item.ItemID);
    return fragment && fragment->type == ItemType::Equip;
}

}  // namespace

RewardTooltipNode* RewardTooltipNode::getInstance() {
    static RewardTooltipNode instance;
    return &instance;
}

void RewardTooltipNode::showItemInfo(const ItemDataInfo* item, ItemBoxWithText* box) {
    if (!item || !box) return;
    if (isEquipFragment(*item)) return IconEquipFragmentTooltipUI::showTip(item->ItemID, box->getLastTouchPt());
    if (item->Type == ItemType::Equip) return EquipInfoTooltipUI::showTip(box->getLastTouchPt(), -1, item->ItemID);
    IconTooltipUI::getInstance()->setInfo(item, false);
    showTipAtFinger(box);
}

void RewardTooltipNode::showRewardInfo(const RewardDataInfo* reward, ItemBoxWithText* box) {
    if (!reward || !box) return;
    if (reward->Type == ItemType::Equip)
        return EquipInfoTooltipUI::showTip(box->getLastTouchPt(), -1, reward->ItemId);
    IconTooltipUI::getInstance()->setRewardInfo(reward);
    showTipAtFinger(box);
}

void RewardTooltipNode::setAidInfo(const AidEntInfo* aid) {
    IconTooltipUI::getInstance()->setAidInfo(aid);
}

void RewardTooltipNode::setPolicyEntInfo(const PolicyEntInfo* entity) {
    IconTooltipUI::getInstance()->setPolicyEntInfo(entity);
}

void RewardTooltipNode::setCharEntInfo(const CharacterEntInfo* character) {
    IconTooltipUI::getInstance()->setCharEntInfo(character);
}

void RewardTooltipNode::showTip(Node* node, const Vec2& point) {
    if (node) IconTooltipUI::getInstance()->showTip(node->convertToWorldSpace(point));
}

void RewardTooltipNode::showTipAtFinger(ItemBoxWithText* box) {
    showTip(box, box->convertToNodeSpaceAR(box->getLastTouchPt()));
}

}  // namespace Orvanta
