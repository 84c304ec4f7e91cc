/*
 * Shows rewards in one of three kept popups, chosen by their number. `showRewards` picks the
 * popup, `showRewardsImp` fills its slots and brings it to the top, and a touch closes it. The
 * three classes differ just in their layout and slot count, which they pass to `initWithSlots`.
 */
#include "features/equipment/tooltips/OverlapRewardsUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/KeptNode.h"
#include "features/equipment/tooltips/PassingTooltip.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

// A single reward shows its name alone. From two on, the "x" is set at seven tenths of the font
// size, multiplied first to keep the integer division exact: 20 gives 14.
std::string describeReward(const std::string& name, int count, int fontSize) {
    if (count < 2) return "[fontColor=255#255#0]" + name;
    return localized("[fontColor=255#200#0]%s[fontSize=%d]x[]%d", name, fontSize * 7 / 10, count);
}

OverlapRewardsUI* popupFor(std::size_t count) {
    if (count == 1) return OverlapOneRewardUI::getInstance();
    // An empty list also ends up here, in the popup with three slots, all of them hidden.
    return count == 2 ? OverlapTwoRewardUI::getInstance() : OverlapRewardsUI::getInstance();
}

}  // namespace

void OverlapRewardsUI::showRewards(const std::vector<std::string>& rewards) {
    if (OverlapRewardsUI* popup = popupFor(rewards.size())) popup->showRewardsImp(rewards);
}

OverlapRewardsUI* OverlapRewardsUI::getInstance() {
    return KeptNode<OverlapRewardsUI>::get();
}

OverlapOneRewardUI* OverlapOneRewardUI::getInstance() {
    return KeptNode<OverlapOneRewardUI>::get();
}

OverlapTwoRewardUI* OverlapTwoRewardUI::getInstance() {
    return KeptNode<OverlapTwoRewardUI>::get();
}

void OverlapRewardsUI::showRewardsImp(const std::vector<std::string>& rewards) {
    // Runs through all slots, not just the rewards given, so that those left from an earlier
    // showing are hidden.
    for (std::size_t i = 0; i < m_slots.size(); ++i) m_slots[i].show(i < rewards.size() ? rewards[i] : "");
    // A popup already on top is only refilled, not added a second time.
    if (!isOnTop()) addModuleUI(this, false, false, false);
    setAllGlobalZOrder(getTooltipZOrder(*this));
}

bool OverlapRewardsUI::initWithSlots(const std::string& layout, int count) {
    if (!initWithLayout(layout, {})) return false;
    for (int number = 1; number <= count; ++number) {
        Slot& slot = m_slots.emplace_back();
        const std::string name = std::to_string(number);
        // Bound within the same turn, since the next `emplace_back` may move the slots and leave
        // `slot` dangling. The names are `std::string`, so an unqualified `bind` would also bring
        // in `std::bind`.
        bindChildren(m_rootNode,
                     {Orvanta::bind(name + "-ib", slot.box), Orvanta::bind(name + "-label", slot.label)});
    }
    setInOutMode(InOutType::Fade, 0.15f);
    swallowAllTouchEvent([this] { closeIfOnTop(); });
    return true;
}

void OverlapRewardsUI::Slot::show(const std::string& reward) const {
    const RewardDataInfo info =
        reward.empty() ? RewardDataInfo() : ConfigDataManager::getInstance()->getFormatRewardInfo(reward);
    // An empty reward goes through the same lookup with a default record, so one test on `item`
    // covers both empty and unknown rewards.
    const ItemDataInfo* item = findItemRecord(info.ItemId);
    box->setVisible(item);
    label->setVisible(item);
    if (!item) return;
    label->setAlignmentV(TextAlign::center);
    // Fits the text to the label's width, so a long name with its count stays within the slot.
    TTFLabelHelper::setShrinkString(
        label, describeReward(localized(item->ItemName), info.RewardNum, label->getDefaultFontSize()),
        label->getAreaSize().x);
    box->setColorLevelByRarity(item->Rarity, ItemBoxFrameType::second);
    box->setIconWithFile(item->SrcName);
}

}  // namespace Orvanta
