#include "stages/prefight/StageItemChooseListView.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "features/characters/lists/RoleScorllView.h"
#include "stages/prefight/PlayerTableView.h"

namespace Orvanta {

bool StageItemChooseListView::init(int currentIndex, const Pick& pick) {
    ButtonWithLabel* unequipButton = nullptr;
    RoleScorllView* cells = nullptr;
    if (!initWithLayout("UI/StageChoose/itemChooseLayer.csb",
                        {bind("listView", m_table), bindOptional("listView/listView", cells),
                         bind("okBtn", m_confirmButton), bind("unequip", unequipButton),
                         onTap("okBtn", [this] { confirm(); }), onTap("unequip", [this] { unequip(); })}))
        return false;
    if (cells) cells->m_showShopLink = true;
    m_table->m_itemBoxCallback = [this, pick](ItemBoxWithText* box, ItemBoxTouchEventType event) {
        pick(box, event);
        if (event == ItemBoxTouchEventType::clicked) finishGuideStep();
    };
    m_table->initAfterCSBLoadedByType(TableType::Items, {}, currentIndex);
    m_confirmButton->setBtnLabelString(localized("Confirm"));
    unequipButton->setBtnLabelString(localized("LC_UNEQUIP"));
    unequipButton->setColorType(ButtonWithLabel::ColorType::gold);
    return true;
}

void StageItemChooseListView::registerNeedToGuideNode() {
    if (m_table->getChildrenCount() > 0)
        m_parentGuideHelper->registerNodeToGuideMap(m_table->getChildren().front(), "guide_prefightItem1",
                                                    "guide_prefightItem1");
    m_parentGuideHelper->registerNodeToGuideMap(m_confirmButton, "guide_closeItemBtn", "closeItemBtn");
}

void StageItemChooseListView::confirm() {
    if (!isOnTop()) return;
    finishGuideStep();
    closeWindow();
}

void StageItemChooseListView::unequip() {
    if (!isOnTop()) return;
    m_table->resetCheckedItem();
    if (m_table->m_itemBoxCallback) m_table->m_itemBoxCallback(nullptr, ItemBoxTouchEventType::unequip);
}

}  // namespace Orvanta
