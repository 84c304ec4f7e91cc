/*
 * Declares the recipe tab for stars, which supplies the list, the button state and the tap that
 * its base leaves open.
 */
#pragma once

#include "features/characters/window/tabs/RecipeTabController.h"

namespace Orvanta {

// Gives the character its next star for fragments.
class CharInfoLayerUpgradeStarTabController : public RecipeTabController {
public:
    using RecipeTabController::RecipeTabController;

    // Takes the place of the base's version, so it has to refresh the tab itself.
    void onSwitchShow() override;
    void onRefreshCharStar() override { refresh(); }

private:
    void refreshList(const CharacterData& character) override;
    void refreshBtn(const CharacterData& character) override;
    void onButtonTapped() override;
    void onUpgradeStarBtnClicked(const CharacterData& character);
};

}  // namespace Orvanta
