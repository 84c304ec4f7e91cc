/*
 * Declares the recipe tab for rarity steps, which supplies the list, the button state and the tap
 * that its base leaves open.
 */
#pragma once

#include "features/characters/window/tabs/RecipeTabController.h"

namespace Orvanta {

// Advances the character's rarity for materials and a price.
class CharInfoLayerUpgradeRarityTabController : public RecipeTabController {
public:
    using RecipeTabController::RecipeTabController;

    // The base doesn't react to an advance, yet the next step has its own materials and price.
    void onAdvanceLv() override { refresh(); }
    bool isNeedGacha() const override { return false; }

private:
    void refreshList(const CharacterData& character) override;
    void refreshBtn(const CharacterData& character) override;
    void onButtonTapped() override;
    void onUpgradeCharRarityBtnClicked(const CharacterData& character);
};

}  // namespace Orvanta
