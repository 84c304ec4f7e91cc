#include "player/items/RewardList.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/ListView.h"
#include "features/equipment/tooltips/RewardTooltipNode.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

bool showItemWithoutCount(ItemBoxWithText& box, const std::string& itemId) {
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(itemId);
    box.setIconWithFile(item.SrcName);
    box.setColorLevelByRarity(item.Rarity);
    box.setItemName(localized(item.ItemName));
    showTooltipWhileHeld(&box, &item);
    return true;
}

// As high as the list at least: the name below the box needs room.
Widget* createCell(ItemBoxWithText* box, const RewardListLook& look, float listHeight) {
    const Size size = box->getBoundingBox().size;
    const float width = size.width * look.cellScale;
    const float height = std::max(size.height * look.cellScale, listHeight);
    Widget* cell = Widget::create();
    cell->setContentSize({width + look.gap, height});
    box->setPosition(Vec2(width / 2, height / 2) + look.offset);
    cell->addChild(box);
    return cell;
}

// `show` answers false for an entry that is left out.
void fillList(ListView& list, const std::vector<std::string>& entries, const RewardListLook& look,
              bool (*show)(ItemBoxWithText&, const std::string&)) {
    const float height = list.getContentSize().height;
    list.removeAllItems();
    float total = 0;
    for (const std::string& entry : entries) {
        ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
        if (!box || !show(*box, entry)) continue;
        box->setScale(look.boxScale);
        box->setTouchEnabled(look.hasTooltips);
        if (!look.hasTooltips) box->m_touchCallback = nullptr;
        if (!look.hasNames) box->setItemName("");
        Widget* cell = createCell(box, look, height);
        list.pushBackCustomItem(cell);
        total += cell->getContentSize().width;
    }
    const float room = look.maxWidth > 0 ? look.maxWidth : list.getGivenWidth();
    list.setTouchEnabled(total > room);
    list.showWidth(std::min(total, room));
}

}  // namespace

void showTooltipWhileHeld(ItemBoxWithText* box, const ItemDataInfo* item) {
    box->m_touchCallback = [item](ItemBoxWithText* held, ItemBoxTouchEventType event) {
        RewardTooltipNode::getInstance()->followTouch(
            *held, event, [&](RewardTooltipNode& tooltip) { tooltip.showItemInfo(item, held); });
    };
}

bool showItemInBox(ItemBoxWithText& box, const std::string& itemId, int count) {
    const ItemDataInfo* item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, itemId);
    if (!item) return false;
    box.setIconWithFile(item->SrcName);
    box.setColorLevelByRarity(item->Rarity);
    box.setItemName(localized(item->ItemName));
    box.setInnerNum(count);
    showTooltipWhileHeld(&box, item);
    return true;
}

bool showRewardInBox(ItemBoxWithText& box, const std::string& reward, int times) {
    const RewardDataInfo& info = ConfigDataManager::getInstance()->getRewardInfoMapByName(reward);
    return showItemInBox(box, info.ItemId, clampedProduct(info.RewardNum, times));
}

bool showAnyRewardInBox(ItemBoxWithText& box, const std::string& reward) {
    if (reward.empty()) return false;
    const RewardDataInfo& info = ConfigDataManager::getInstance()->getRewardInfoMapByName(reward);
    if (info.ItemId.empty()) return false;
    if (!showItemInBox(box, info.ItemId, info.RewardNum)) {
        box.setItemName(localized(info.Title));
        box.setInnerNum(info.RewardNum);
        box.m_touchCallback = nullptr;
    }
    if (!info.ItemIcon.empty()) box.setIconWithFile(info.ItemIcon);
    return true;
}

void fillRewardList(ListView& list, const std::vector<std::string>& rewards, const RewardListLook& look) {
    fillList(list, rewards, look, showAnyRewardInBox);
}

void fillItemList(ListView& list, const std::vector<std::string>& itemIds, const RewardListLook& look) {
    fillList(list, itemIds, look, showItemWithoutCount);
}

void generateCommonRewardListView(ListView* list, const std::string& rewards, float maxWidth, float boxScale,
                                  float gap, bool hasTooltips) {
    fillRewardList(*list, splitToStringVector(rewards, ","),
                   {maxWidth, boxScale, boxScale, gap, hasTooltips});
    list->setAnchorPoint({0.5f, list->getAnchorPoint().y});
}

}  // namespace Orvanta
