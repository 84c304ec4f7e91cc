/*
 * Binds the list and button that recipe tabs share, and fills them through the derived tab's
 * hooks.
 */
#include "features/characters/window/tabs/RecipeTabController.h"

#include "core/widgets/ButtonWithLabel.h"
#include "features/characters/lists/ItemListNode.h"
#include "features/characters/window/CharInfoLayer.h"

namespace Orvanta {

void RecipeTabController::onStartup() {
    bindChildren(&m_panel, {bind("item-list-node", m_items), bind("up-bwl", m_button),
                            onTap("up-bwl", [this] { onButtonTapped(); })});
    // Comes after the binding, which sets m_items. The window decides what follows for the item
    // and count.
    m_items->m_itemCallback = [this](const ItemDataInfo* item, int count) {
        m_owner.onNotEnoughItem(item, count);
    };
}

void RecipeTabController::show(const CharacterData& character) {
    refreshList(character);
    refreshBtn(character);
}

}  // namespace Orvanta
