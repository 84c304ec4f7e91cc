#pragma once

#include "features/characters/lists/ItemListItemNode.h"
#include "player/notices/ObservesRecord.h"
#include "record/types/Ingredient.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// All that a step of growth takes. Its counts follow the player's record.
class ItemListNode : public ObservesRecord<Node>, public OVUIProtocol {
public:
    static ItemListNode* create() { return createObject<ItemListNode>(); }
    void initAfterCSBLoaded() override;

    void refreshRecipe(Recipe recipe);
    void refreshData();

    void OBS_materialChanged(const std::string& itemId) override { refreshIfListed(itemId); }
    void OBS_fragmentChanged(const std::string& itemId) override { refreshIfListed(itemId); }

    ItemListItemNode::ItemCallback m_itemCallback;

private:
    void refreshIfListed(const std::string& itemId);

    Recipe m_recipe;
    ListView* m_list = nullptr;
};

}  // namespace Orvanta
