/*
 * Shows rewards and items in boxes, alone or as a horizontal list. A reward's name leads to its
 * record, and that record's item id leads to the item with its name, rarity and tooltip.
 * fillRewardList wraps each box in a cell and then fits the list's width to the cells, while
 * showRewardInBox and showItemInBox fill a box that already exists.
 */
#include "core/lists/RewardList.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ItemBoxWithText.h"
#include "engine/ui/ListView.h"
#include "features/equipment/tooltips/RewardTooltipNode.h"

namespace Orvanta {
namespace {

ItemBoxWithText* createRewardBox(const std::string& reference, const RewardListLook& look) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const RewardDataInfo& reward = tables.getRewardInfoMapByName(reference);
    const ItemDataInfo* item = tables.getItemDataByName(reward.ItemId);
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    if (!box) return nullptr;
    box->setScale(look.boxScale);
    box->setIconWithFile(reward.ItemIcon);
    box->setInnerNum(reward.RewardNum);
    box->setColorLevelByRarity(item->Rarity);
    box->setItemName(localized(item->ItemName));
    box->setTouchEnabled(look.hasTooltips);
    if (look.hasTooltips) showTooltipWhileHeld(box, item);
    return box;
}

// As high as the list at least: the name below the box needs room.
Widget* createCell(ItemBoxWithText* box, const RewardListLook& look, float listHeight) {
    // The bounding box already includes the box's scale, so set the scale before this call.
    // cellScale then applies on top of it.
    const Size size = box->getBoundingBox().size;
    const float width = size.width * look.cellScale;
    const float height = std::max(size.height * look.cellScale, listHeight);
    Widget* cell = Widget::create();
    cell->setContentSize({width + look.gap, height});
    // The gap lies to the right of the box. Bounds of 100 by 100 with a cellScale of 0.8, a gap of
    // 10 and a list height of 120 give a cell of 90 by 120, with the box at (48, 68).
    box->setPosition(width / 2 + 8, height / 2 + 8);
    cell->addChild(box);
    cell->setAllGlobalZOrder(1000);
    return cell;
}

}  // namespace

void showTooltipWhileHeld(ItemBoxWithText* box, const ItemDataInfo* item) {
    // The callback keeps the bare pointer, so the item's record has to outlive the box.
    box->m_touchCallback = [item](ItemBoxWithText* held, ItemBoxTouchEventType event) {
        RewardTooltipNode& tooltip = *RewardTooltipNode::getInstance();
        if (event == ItemBoxTouchEventType::touchBegan) tooltip.showItemInfo(item, held);
        if (event == ItemBoxTouchEventType::touchEnded) tooltip.hiddenTip();
    };
}

bool showItemInBox(ItemBoxWithText& box, const std::string& itemId, int count) {
    const ItemDataInfo* item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, itemId);
    // An unknown item leaves the box as it was, and the caller learns of it from the result.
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

void fillRewardList(ListView& list, const std::vector<std::string>& rewards, const RewardListLook& look) {
    // The height is kept through the whole fill. Only the width follows the cells.
    const float height = list.getContentSize().height;
    list.removeAllItems();
    float total = 0;
    for (const std::string& reference : rewards) {
        // Empty names and boxes that couldn't be made are skipped and add nothing to the width.
        ItemBoxWithText* box = reference.empty() ? nullptr : createRewardBox(reference, look);
        if (!box) continue;
        Widget* cell = createCell(box, look, height);
        list.pushBackCustomItem(cell);
        total += cell->getContentSize().width;
    }
    // Cells of 450 in total with a maxWidth of 400 give a list of 400 that scrolls. Cells of 300
    // give a list of 300 that takes no touches.
    list.setTouchEnabled(total > look.maxWidth);
    list.setContentSize({std::min(total, look.maxWidth), height});
}

void generateCommonRewardListView(ListView* list, const std::string& rewards, float maxWidth, float boxScale,
                                  float gap, bool hasTooltips) {
    // boxScale is passed twice, for the box and again for its cell.
    fillRewardList(*list, splitToStringVector(rewards, ","),
                   {maxWidth, boxScale, boxScale, gap, hasTooltips});
    // The width now depends on the rewards. With the anchor in the middle, the list stays centered
    // on its position whatever the width.
    list->setAnchorPoint({0.5f, list->getAnchorPoint().y});
}

}  // namespace Orvanta
