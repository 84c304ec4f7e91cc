#pragma once

#include "features/characters/window/tabs/CharInfoLayerTabController.h"

namespace Orvanta {

class ButtonWithLabel;
class ItemListNode;

// A tab with the list of what a step of growth takes, and the button that takes it.
class RecipeTabController : public CharInfoLayerTabController {
public:
    using CharInfoLayerTabController::CharInfoLayerTabController;

    void onStartup() override;
    void onFragmentChanged() override { refresh(); }
    void onReShow() override { refresh(); }

protected:
    virtual void refreshList(const CharacterData& character) = 0;
    virtual void refreshBtn(const CharacterData& character) = 0;
    virtual void onButtonTapped() = 0;

    ItemListNode* m_items = nullptr;
    ButtonWithLabel* m_button = nullptr;

private:
    void show(const CharacterData& character) override;
};

}  // namespace Orvanta
