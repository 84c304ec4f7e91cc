/*
 * Sets how item boxes look and what a click on them does. showSlot joins the others: it shows a
 * worn piece through showEquipInBox, or resets the box with clearBox before placing a picture.
 */
#include "features/equipment/ItemBoxLooks.h"

#include "config/LocaleManager.h"
#include "core/layout/NodeHelpers.h"
#include "record/types/EquipData.h"

namespace Orvanta {

void onBoxClick(ItemBoxWithText& box, std::function<void()> action) {
    box.m_touchCallback = [action = std::move(action)](ItemBoxWithText*, ItemBoxTouchEventType event) {
        // Other touch events are ignored, and the check keeps an empty action from being called.
        if (event == ItemBoxTouchEventType::clicked && action) action();
    };
}

void showItemLook(ItemBoxWithText& box, const ItemDataInfo& item) {
    box.setIconWithFile(item.SrcName);
    box.setColorLevelByRarity(item.Rarity);
    box.setItemName(localized(item.ItemName));
}

void showEquipInBox(ItemBoxWithText& box, const EquipData& equip) {
    box.refreshById(equip.m_infoId, equip.m_saveInstanceId);
}

void clearBox(ItemBoxWithText& box) {
    box.setData({});
    box.setColorLevelByRarity(0);
    box.setItemName("");
}

void showSlot(ItemBoxWithText& box, const EquipData* equip, const std::string& emptyPicture) {
    if (equip) {
        showEquipInBox(box, *equip);
        // Blanked after the refresh, so no name set there remains.
        box.setItemName("");
        box.setInnerTextVisible(false);
    } else {
        clearBox(box);
        box.setIconWithFile(emptyPicture);
    }
    // Set in both cases, so a box that was grey while empty gets its colours back when a piece
    // comes in.
    setNodeGray(&box, !equip);
}

}  // namespace Orvanta
