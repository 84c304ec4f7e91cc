/*
 * Routes a pressed icon to one of three tooltips: equipment and fragments of equipment open their
 * own at the last touch point, and the rest fill the shared IconTooltipUI first and then show it.
 * The class keeps no state, so what the setters pass on goes straight into that shared tooltip.
 * followTouch ties this to the touch events, opening on the press and handing the release to
 * hiddenTip.
 */
#include "features/equipment/tooltips/RewardTooltipNode.h"

#include "config/ConfigDataManager.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/equipment/tooltips/IconEquipFragmentTooltipUI.h"
#include "features/equipment/tooltips/IconTooltipUI.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

// The item's own type just says Fragment; what it is a fragment of stands in the fragment table,
// and one without an entry there counts as no equipment.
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

void RewardTooltipNode::followTouch(const ItemBoxWithText& box, ItemBoxTouchEventType event,
                                    const std::function<void(RewardTooltipNode&)>& open) {
    if (event == ItemBoxTouchEventType::touchBegan) open(*this);
    if (event == ItemBoxTouchEventType::touchEnded) hiddenTip(box);
}

void RewardTooltipNode::showItemInfo(const ItemDataInfo* item, ItemBoxWithText* box) {
    if (!item || !box) return;
    if (isEquipFragment(*item))
        return IconEquipFragmentTooltipUI::showTip(item->ItemID, box->getLastTouchPt());
    if (item->Type == ItemType::Equip)
        return EquipInfoTooltipUI::showTip(box->getLastTouchPt(), -1, item->ItemID);
    if (IconTooltipUI* body = IconTooltipUI::getInstance()) body->setInfo(item, false);
    showTipAtFinger(box);
}

// Unlike showItemInfo, this doesn't look fragments up, so a fragment of equipment given as a
// reward gets the general tooltip.
void RewardTooltipNode::showRewardInfo(const RewardDataInfo* reward, ItemBoxWithText* box) {
    if (!reward || !box) return;
    if (reward->Type == ItemType::Equip)
        return EquipInfoTooltipUI::showTip(box->getLastTouchPt(), -1, reward->ItemId);
    if (IconTooltipUI* body = IconTooltipUI::getInstance()) body->setRewardInfo(reward);
    showTipAtFinger(box);
}

void RewardTooltipNode::setAidInfo(const AidEntInfo* aid) {
    if (IconTooltipUI* body = IconTooltipUI::getInstance()) body->setAidInfo(aid);
}

void RewardTooltipNode::setPolicyEntInfo(const PolicyEntInfo* entity) {
    if (IconTooltipUI* body = IconTooltipUI::getInstance()) body->setPolicyEntInfo(entity);
}

void RewardTooltipNode::setCharEntInfo(const CharacterEntInfo* character) {
    if (IconTooltipUI* body = IconTooltipUI::getInstance()) body->setCharEntInfo(character);
}

void RewardTooltipNode::showTip(Node* node, const Vec2& point) {
    // A null node counts like a missing tooltip, so one test covers both.
    if (IconTooltipUI* body = node ? IconTooltipUI::getInstance() : nullptr)
        body->showTip(node->convertToWorldSpace(point));
}

void RewardTooltipNode::hiddenTip(const ItemBoxWithText& box) {
    if (!box.isScrolledAway()) return;
    // Either instance may be null. Naming the element type Node* lets two different classes share
    // one loop.
    for (Node* tooltip : std::initializer_list<Node*>{IconTooltipUI::getInstance(),
                                                      IconEquipFragmentTooltipUI::getInstance()})
        if (tooltip) tooltip->removeFromParent(false);
    EquipInfoTooltipUI::hiddenTip();
}

void RewardTooltipNode::showTipAtFinger(ItemBoxWithText* box) {
    showTip(box, box->convertToNodeSpaceAR(box->getLastTouchPt()));
}

}  // namespace Orvanta
