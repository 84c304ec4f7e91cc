#pragma once

#include <string>

#include "core/base/LockClick.h"
#include "features/equipment/forge/ForgeMaterials.h"
#include "features/equipment/forge/ForgePanel.h"
#include "features/equipment/forge/ForgeSlotButtons.h"
#include "features/equipment/forge/ForgeSmithSlide.h"
#include "features/equipment/forge/ForgeTypeSelectors.h"

namespace Orvanta {

class ButtonWithLabel;
class EquipCreateLayer;

enum class ForgeStage : int { Idle = 0, Forging = 1, Fetching = 2 };

// The choices before a forge, and what they cost: the smith, the type and the materials.
class ForgeBench {
public:
    explicit ForgeBench(EquipCreateLayer& window) : m_window(window) {}
    void bind(Node* layout);
    void update();
    void registerGuideTargets(Node* layout) const;

    // With this smith in the middle, or without a name the one of the window's character.
    void _initCharSlide(const std::string& smithName);
    void onTouch(const Vec2& world);
    void choose(ApperaceType type);
    // False when a kind is lacking.
    bool _autoSetMaterial();
    // Both empty the slots; the first gives the materials back.
    void _clearCurPutMt();
    void _clearAllTypeNode();
    bool _checkMtIsEnough() const { return m_materials.isFull(); }
    int _getForgeCost() const;
    // Opens the recruit window and answers true while the smith is locked.
    bool offerLockedSmith() const;

    void setStage(ForgeStage stage);
    ForgeStage getStage() const { return m_forgeStage; }
    bool canForge() const { return m_forgeStage != ForgeStage::Forging; }
    void refreshSoon() { m_needRefresh = true; }

    const ForgeSmithSlide& getSmiths() const { return m_smiths; }
    const ForgeMaterials& getMaterials() const { return m_materials; }
    const ForgeSlotButtons& getSlotButtons() const { return m_slotButtons; }
    const std::string& getTypeName() const { return m_curTypeName; }
    ApperaceType getApperaceType() const { return m_curApperaceType; }

private:
    void selectType(const std::string& typeName, ForgeItemType page);
    void selectWeaponType();
    void onSmithChanged();
    void onSlotTapped(int slot);
    void showPack(int slot);
    void setCurBoxContent(int slot, const std::string& materialId);
    void onQuickFillTapped();
    void _initTypeBtn();
    void _refreshForgeInfoNode();

    EquipCreateLayer& m_window;
    ForgeSmithSlide m_smiths;
    ForgeTypeSelectors m_selectors;
    ForgeMaterials m_materials;
    ForgeSlotButtons m_slotButtons;
    ForgePanel m_panel;
    ButtonWithLabel* m_quickFillButton = nullptr;

    std::string m_curTypeName;
    ForgeItemType m_curPage = ForgeItemType::Weapon;
    ApperaceType m_curApperaceType = ApperaceType::Weapon;
    ForgeStage m_forgeStage = ForgeStage::Idle;
    // The forge button, in the next frame.
    bool m_needRefresh = false;
    LockClick m_quickFillLock;
};

}  // namespace Orvanta
