#pragma once

#include <array>

#include "features/equipment/growth/EquipFuncLayerPropController.h"
#include "features/equipment/growth/EquipFuncLayerTabController.h"
#include "features/equipment/growth/SmallBagUI.h"
#include "record/UnsentChoice.h"

namespace engine {
class LoadingBar;
}

namespace Orvanta {

class ButtonWithLabel;

// Refines the chosen piece: the pieces in six slots are used up and give it their experience.
class EquipFuncLayerRefinTabController : public EquipFuncLayerTabController {
public:
    using EquipFuncLayerTabController::EquipFuncLayerTabController;

    void onStartup() override;
    void onSwitchShow() override { refreshUI(); }
    void onCurEquipChanged() override { refreshUI(); }
    void onRegisterGuide() override;

    void refreshUI();
    bool checkCanRefin(bool showsAlert) const;
    void onCostItemBoxClicked(int slot);
    void autoPutMaterial();
    void onReinforceBtnClicked();

private:
    static constexpr int kSlotCount = 6;
    // -1 is empty.
    using SlotIds = std::array<int, kSlotCount>;

    void checkCostEquipValid();
    void refreshEquipBox(const EquipData* equip);
    void refreshSlots();
    void refreshExp(const EquipData* equip);
    // -1 when no slot has it.
    int findSlotOf(int instanceId) const;

    void showBagLayer();
    void createPicker();
    void onBagItemSelected();
    void onBagItemCreateOne(int index, ItemBoxWithText* box);
    void play_XF_Zb_effect(int slot);
    void onRefinSuccess(int equipId, const SlotIds& eatenIds);
    void flyMaterials(const SlotIds& eatenIds);

    SlotIds m_costEquipIds{-1, -1, -1, -1, -1, -1};
    const UnsentChoice m_costEquips = UnsentChoice::ofPieces(m_costEquipIds);
    // Where the next pick goes.
    int m_curSlot = 0;

    ItemBoxWithText* m_equipBox = nullptr;
    ButtonWithLabel* m_fillButton = nullptr;
    ButtonWithLabel* m_refinButton = nullptr;
    Armature* m_successEffect = nullptr;
    Armature* m_fillEffect = nullptr;
    std::array<ItemBoxWithText*, kSlotCount> m_slotBoxes{};
    std::array<Armature*, kSlotCount> m_flyers{};
    float m_slotScale = 1;
    OrvantaRichLabel* m_expLabel = nullptr;
    LoadingBar* m_previewBar = nullptr;
    LoadingBar* m_currentBar = nullptr;
    EquipFuncLayerPropController m_props;
    // Null until a slot is first tapped.
    RefPtr<SmallBagUI> m_picker;
};

}  // namespace Orvanta
