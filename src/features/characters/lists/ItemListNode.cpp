#include "features/characters/lists/ItemListNode.h"

#include "core/layout/ChildBinder.h"
#include "core/lists/ListRows.h"
#include "engine/ui/ListView.h"

namespace Orvanta {

void ItemListNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {bind("content-listview", m_list)});
    snapToRows(*m_list);
}

void ItemListNode::refreshRecipe(Recipe recipe) {
    m_recipe = std::move(recipe);
    refreshData();
}

void ItemListNode::refreshData() {
    m_list->removeAllItems();
    for (const Ingredient& ingredient : m_recipe.ingredients) {
        ItemListItemNode* row = ItemListItemNode::createFromCSB("UI/CharUI/ItemListItemNode.csb");
        if (!row) return;
        row->refreshItem(ingredient.id, ingredient.count);
        row->m_itemCallback = [this](const ItemDataInfo* item, int needed) {
            if (m_itemCallback) m_itemCallback(item, needed);
        };
        m_list->pushBackCustomItem(row);
    }
}

void ItemListNode::refreshIfListed(const std::string& itemId) {
    const auto isIt = [&](const Ingredient& ingredient) { return ingredient.id == itemId; };
    if (std::any_of(m_recipe.ingredients.begin(), m_recipe.ingredients.end(), isIt)) refreshData();
}

}  // namespace Orvanta
