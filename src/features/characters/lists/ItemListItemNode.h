#pragma once

#include <functional>
#include <string>

#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"
#include "engine/ui/Widget.h"

namespace Orvanta {

class ItemBoxWithText;
class OrvantaRichLabel;
struct ItemDataInfo;

// An item that a step of growth takes, and how many of it the player has.
class ItemListItemNode : public Widget, public OVUIProtocol {
public:
    using ItemCallback = std::function<void(const ItemDataInfo* item, int needed)>;

    static ItemListItemNode* create() { return createObject<ItemListItemNode>(); }
    static ItemListItemNode* createFromCSB(const std::string& file) {
        return loadWidget<ItemListItemNode>(file);
    }
    void initAfterCSBLoaded() override;

    // A need below 1 is not shown.
    void refreshItem(const std::string& itemId, int needed);
    void onIconClicked();

    // Hears of every tap on the icon, whether or not there is enough.
    ItemCallback m_itemCallback;

private:
    std::string m_itemId;
    int m_needed = -1;
    ItemBoxWithText* m_box = nullptr;
    OrvantaRichLabel* m_nameLabel = nullptr;
    OrvantaRichLabel* m_haveLabel = nullptr;
};

}  // namespace Orvanta
