#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

class ButtonWithLabel;
class PlayerTableView;

// Picks the item that the player takes into a fight; the caller stores it.
class StageItemChooseListView : public ModuleUI, public GuideHelper {
public:
    // "Unequip" comes without a box.
    using Pick = ItemBoxWithText::TouchCallback;

    static StageItemChooseListView* create(int currentIndex, const Pick& pick) {
        return createObject<StageItemChooseListView>(currentIndex, pick);
    }
    using ModuleUI::init;
    bool init(int currentIndex, const Pick& pick);
    void registerNeedToGuideNode() override;

private:
    void confirm();
    void unequip();

    PlayerTableView* m_table = nullptr;
    ButtonWithLabel* m_confirmButton = nullptr;
};

}  // namespace Orvanta
