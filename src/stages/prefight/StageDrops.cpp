#include "stages/prefight/StageDrops.h"

#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/Places.h"
#include "core/text/TextHelpers.h"
#include "engine/text/Label.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"

namespace Orvanta {

namespace {

constexpr float kNameWidth = 92;

}  // namespace

StageDrops::StageDrops(Node& parent) {
    for (std::size_t i = 0; i < kSlots; ++i) {
        Slot& slot = m_slots[i];
        const std::string name = "drop" + std::to_string(i + 1);
        slot.place = ChildBinder(&parent).g<Node*>(name);
        slot.namePlace = ChildBinder(&parent).g<Node*>(name + "_0");
        slot.name = labelIn(*slot.namePlace, {.fontSize = 20, .outline = 3});
        slot.homeX = slot.place->getPositionX();
        slot.box = ItemBoxWithText::createForPrefight(false);
        slot.box->m_longPressTime = 0;
        slot.place->addChild(slot.box);
    }
}

std::vector<const RewardDataInfo*> StageDrops::choose(const SimpleInfo& stage, bool isFirstWin) {
    std::set<std::string> references;
    const std::vector<std::string> prizes = stage.getFirstWinPrizes();
    for (const auto* list : isFirstWin
                                ? std::vector{&prizes}
                                : std::vector{&stage.winRewards1, &stage.winRewards2, &stage.winRewards3})
        references.insert(list->begin(), list->end());

    std::vector<const RewardDataInfo*> rewards;
    std::set<std::string> items;
    for (const std::string& reference : references) {
        const RewardDataInfo& reward = ConfigDataManager::getInstance()->getRewardInfoMapByName(reference);
        if (rewards.size() < kSlots && !reward.ItemId.empty() && items.insert(reward.ItemId).second)
            rewards.push_back(&reward);
    }
    return rewards;
}

void StageDrops::show(const std::vector<const RewardDataInfo*>& rewards, int factor) {
    const std::size_t last = std::clamp<std::size_t>(rewards.size(), 1, kSlots) - 1;
    const float shift = m_slots[kSlots / 2].homeX - (m_slots[0].homeX + m_slots[last].homeX) / 2;
    for (std::size_t i = 0; i < kSlots; ++i) {
        const Slot& slot = m_slots[i];
        for (Node* node : {slot.place, slot.namePlace}) {
            node->setVisible(i < rewards.size());
            node->setPositionX(slot.homeX + shift);
        }
        if (i < rewards.size()) fill(slot, *rewards[i], factor);
    }
}

void StageDrops::fill(const Slot& slot, const RewardDataInfo& reward, int factor) {
    ItemBoxWithText& box = *slot.box;
    const ItemDataInfo* item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, reward.ItemId);
    box.setIconWithFile(avatar2AvatarSmall(item ? item->SrcName : reward.ItemIcon));
    box.setColorLevelByRarity(item ? item->Rarity : 0);
    box.setInnerNum(item ? reward.RewardNum * factor : 0);
    box.setIsX2(item && factor > 1);
    box.m_touchCallback = nullptr;
    if (item) showTooltipWhileHeld(&box, item);
    TTFLabelHelper::setShrinkString(slot.name, item ? localized(item->ItemName) : "", kNameWidth);
    slot.name->setTextColor(Color4B(box.getColorByLevel(-1)));
}

}  // namespace Orvanta
