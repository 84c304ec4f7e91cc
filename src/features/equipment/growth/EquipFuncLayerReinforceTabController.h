#pragma once

#include "features/equipment/growth/EquipFuncLayerPropController.h"
#include "features/equipment/growth/EquipFuncLayerTabController.h"

namespace Orvanta {

class ButtonWithLabel;
class ItemBoxWithText;

// Strengthens the chosen piece for copper: by one level, or as far as it goes.
class EquipFuncLayerReinforceTabController : public EquipFuncLayerTabController {
public:
    using EquipFuncLayerTabController::EquipFuncLayerTabController;

    void onStartup() override;
    void onSwitchShow() override { refreshUI(false); }
    void onCurEquipChanged() override { refreshUI(false); }
    void onRegisterGuide() override;

    void refreshUI(bool playsEffect);
    bool checkCanForce(bool showsAlert) const;
    void onReinforceBtnClicked();
    void onAutoBtnClicked();
    void onForceSuccess(int equipId);

private:
    void showButtons(const EquipData* equip);
    std::function<void(bool, int)> replyHandler();

    ItemBoxWithText* m_equipBox = nullptr;
    ButtonWithLabel* m_autoButton = nullptr;
    ButtonWithLabel* m_onceButton = nullptr;
    Armature* m_successEffect = nullptr;
    EquipFuncLayerPropController m_props;
};

}  // namespace Orvanta
