#pragma once

#include <array>
#include <string>

#include "features/equipment/growth/EquipFuncLayerTabController.h"
#include "record/UnsentChoice.h"

namespace engine {
class Armature;
}

namespace Orvanta {

class ButtonWithLabel;
class EquipData;
class ItemBoxWithText;
class OrvantaRichLabel;

// Moves the strengthening of one piece onto a weaker one, for some of a material.
class EquipFuncLayerTransferTabController : public EquipFuncLayerTabController {
public:
    using EquipFuncLayerTabController::EquipFuncLayerTabController;

    void onStartup() override;
    void onSwitchShow() override { refreshUI(); }
    void onReShow() override { refreshUI(); }
    // The piece goes into the chosen slot.
    void onCurEquipChanged() override;

    void refreshUI();
    bool checkCanTransfer(bool showsAlert) const;
    // Both count only while both slots hold pieces.
    int getNeedMatrialCount() const;
    bool hasEnoughMatrialForTransfer() const;
    void onTransferBtnClicked();
    // Clears a slot.
    void onBtnClicked(int slot);
    void onIconClicked(int slot);
    void onMatrialIconClicked();

private:
    static constexpr int kSource = 0;
    static constexpr int kTarget = 1;

    struct Side {
        ItemBoxWithText* box = nullptr;
        ItemBoxWithText* resultBox = nullptr;
        ButtonWithLabel* clearButton = nullptr;
        Armature* effect = nullptr;
    };

    void bindSide(int slot, const std::string& prefix, const std::string& effectName);
    EquipData* getEquipDataByIdx(int slot) const;
    bool hasBothPieces() const { return getEquipDataByIdx(kSource) && getEquipDataByIdx(kTarget); }
    bool isTargetWeaker() const;
    int countOwnedMaterial() const;
    void checkDataValid();
    void refreshMaterial();
    void showMatrialNotEnoughLayer();
    void onTransferSuccess(const std::array<int, 2>& ids);

    // Source and target; -1 is empty.
    std::array<int, 2> m_transEquipIds{-1, -1};
    const UnsentChoice m_transEquips = UnsentChoice::ofPieces(m_transEquipIds);
    std::array<int, 2> m_resultEquipIds{-1, -1};
    int m_curSlot = kSource;
    std::string m_materialId;

    std::array<Side, 2> m_sides;
    float m_boxScale = 1;
    ItemBoxWithText* m_materialBox = nullptr;
    OrvantaRichLabel* m_countLabel = nullptr;
    ButtonWithLabel* m_transferButton = nullptr;
};

}  // namespace Orvanta
