/*
 * Offers the item chosen for the stage as a button that works once. The constructor looks the item
 * up and either fills in its picture and name or takes the button away. A click goes to `use`,
 * which checks the fighter, logs and counts the use, applies the item and removes the button.
 */
#include "battle/ui/controls/ItemButton.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/Logging.h"
#include "engine/text/Label.h"
#include "engine/ui/ImageView.h"
#include "player/rules/FightRules.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

ItemButton::ItemButton(OperateLayer& layer, const ControlsLayout& layout)
    : m_layer(layer),
      m_button(layout.find<Widget>("OperateNode/ItemBtn")),
      m_itemId(stageSession().getPrechooseItemId()) {
    // The button is registered even if it is removed just below, so the guide map has an entry for
    // it in both cases.
    layer.registerNodeToGuideMap(m_button, "guide_item", "ItemBtn");
    const ConsumablesDataInfo* item = ConfigDataManager::getInstance()->getConsumablesInfoByName(m_itemId);
    // The item must be known, carry its item data and be allowed by the mode. The lines below use
    // `itemData` unchecked.
    if (!item || !item->itemData || !currentMode().hasItems) {
        remove();
        return;
    }
    layout.find<ImageView>("OperateNode/ItemBtn/ItemIcon")->loadTexture(item->itemData->SrcName);
    layout.find<Label>("OperateNode/ItemBtn/titleLabel0")->setString(localized(item->itemData->ItemName));
    m_button->addClickEventListener([this](Ref*) { use(); });
}

void ItemButton::use() {
    const EntityObject* fighter = m_layer.getCurOperateObj();
    // A refused click costs nothing: the button stays and can be tried again once the fighter
    // stands ready.
    if (!fighter || !fighter->isInStandByState() || fighter->getIsDie() || !m_layer.getEnableAllBtnClick())
        return;
    const GameFrame* battle = GameFrame::s_pCurFrame;
    LogBehavior("use item:" + m_itemId + (battle ? battle->getBehaviorLogCharInfoMsg() : ""));
    ++stageSession().m_itemUses;
    useMagicItem(m_itemId);
    // Disabling the button here is what limits the item to one use.
    remove();
    m_layer.finishGuideStep();
}

void ItemButton::remove() {
    m_button->setEnabled(false);
    m_button->setVisible(false);
}

}  // namespace Orvanta
