#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Tells where an item can be had, with a link to each place.
class ItemReverseLinkUI : public ModuleUI, public GuideHelper {
public:
    static ItemReverseLinkUI* create() { return createObject<ItemReverseLinkUI>(); }
    bool init() override;

    void setItemInfo(const std::string& itemId, int instanceId);
    // The count is how many the player needs.
    void addStageDirectByItemId(const std::string& itemId, int count);
    void addGachaDirect();
    void addRandomShopDirectByItemId(const std::string& itemId);
    void addEnthandbookDirect();

    // Hears where the chosen link leads.
    std::function<void(const std::string& target)> m_navigationCallback;
};

}  // namespace Orvanta
