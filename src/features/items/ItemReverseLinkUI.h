#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/items/StageDirectData.h"

namespace engine {
class Button;
class ListView;
}  // namespace engine

namespace Orvanta {

class ItemBoxWithText;
class OrvantaRichLabel;
struct Mission;

// Tells where an item can be had, with a link to each place. Its opener names the item, adds the links, and
// shows the window when it has any. A link closes the window before it calls back.
class ItemReverseLinkUI : public ModuleUI, public GuideHelper {
public:
    static ItemReverseLinkUI* create() { return createObject<ItemReverseLinkUI>(); }
    bool init() override;

    // For an item that the tables don't know no links are added from then on.
    void setItemInfo(const std::string& itemId, int instanceId);

    // The count is how many the player needs.
    void addStageDirectByItemId(const std::string& itemId, int count);
    void addStageDirect(const StageDirectData& stage, const std::string& itemId, int count);
    // Stays out where there is another way and no draw has the item.
    void addGachaDirect();
    void addEnthandbookDirect();
    void addRandomShopDirectByItemId(const std::string& itemId);
    void addRandomShopDirect(const std::string& shopId);
    void addAchDirect(Mission* mission);
    // No build links to the forge.
    void addForgeDirect(const std::string&) {}
    bool hasLinks() const { return !m_rowButtons.empty(); }

    void showGotoStageHintUI();
    void registerNeedToGuideNode() override;

    // Hears where the chosen link leads.
    std::function<void(const std::string& target)> m_navigationCallback;

private:
    // Null when the row can't be added.
    Node* addRow(const std::string& layoutFile, const std::function<void()>& follow);
    Node* addLink(const std::string& layoutFile, const std::string& target);
    void followStageLink(const StageDirectData& stage, const std::string& itemId, int count);
    void navigate(const std::string& target) const;

    ItemBoxWithText* m_iconBox = nullptr;
    OrvantaRichLabel* m_countLabel = nullptr;
    ListView* m_listView = nullptr;
    std::vector<Button*> m_rowButtons;
    std::string m_itemId;
    bool m_isItemUnknown = false;
    // The one row is the tavern's, which hasn't got the item now.
    bool m_isOnlyHope = false;
};

}  // namespace Orvanta
