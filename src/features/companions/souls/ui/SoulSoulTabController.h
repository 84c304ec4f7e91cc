/*
 * Declares the soul window's tab for the soul itself. Its refresh methods are split by part of the
 * view, so one part can be redrawn without the rest. It overrides neither needHeadList nor
 * needMainIcon, so the window shows both beside it, and a change of soul runs the base's empty
 * onChangeSoul.
 */
#pragma once

#include <array>
#include <string>
#include <vector>

#include "features/companions/souls/ui/SoulTabController.h"

namespace engine {
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
class CharListItemNode;
class ItemBoxWithText;
class StageRoleChooseListView;
struct Ingredient;
struct SoulStepCfg;

// The tab of the soul itself: what it adds, who carries it, and its next level or advance.
class SoulSoulTabController : public SoulTabController {
public:
    using SoulTabController::SoulTabController;

    void onStartup() override;
    void refreshUI() override;
    void onHelpDetailClicked() override;

    void refreshProps();
    void refreshAttachHead();
    void refreshMaterialSlot();
    void refreshMaterialSlots(const std::vector<Ingredient>& materials);
    void refreshCostLabel();
    void refreshLevelupBtn();
    void refreshAdvanceList();
    Widget* createAdvanceProp(int advanceLevel) const;

    void onLevelupBtnClicked();
    void reqUpgrade();
    void reqAdvance();
    void onHeadIconClicked() { showChooseRoleAttachRoleUI(); }
    void showChooseRoleAttachRoleUI();
    void chooseRoleAttachRole(int charInstanceId);
    void showNotEnoughtMaterialUI(const std::string& itemId);

private:
    bool isAdvanceNext() const;
    const SoulStepCfg& getNextStep() const;
    // Takes the box by reference, so a slot of m_materials that is still null must not be passed
    // on.
    void showMaterial(ItemBoxWithText& box, const Ingredient& material);
    void onRolePicked(int charInstanceId, CharListItemNode* item);
    void offerRecruiting(const std::string& characterId);

    ButtonWithLabel* m_levelUpBtn = nullptr;
    // Room for four materials at most. The braces make every slot null from the start, so an unset
    // slot can be told from a bound one.
    std::array<ItemBoxWithText*, 4> m_materials{};
    ItemBoxWithText* m_head = nullptr;
    ListView* m_advanceList = nullptr;
    // The last one opened; used only while it calls back.
    StageRoleChooseListView* m_chooser = nullptr;
};

}  // namespace Orvanta
