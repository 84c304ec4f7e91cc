#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "config/GameTypes.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"

namespace engine {
class Button;
class Sprite;
}  // namespace engine

namespace Orvanta {

class BagListNode;
class ItemBoxWithText;
class ItemInfoItem;

// The player's bag: tabs, the grid of the chosen one, and the details of a tapped item. It is kept.
class BagLayer : public ModuleUI, public Singleton<BagLayer>, public GuideHelper {
public:
    BagLayer();
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void onReShow() override;
    // Lists and details, where the player has scrolled to.
    void followRecord();

    void updateListByType(ItemType type, const std::string& filter);
    // From the record.
    void refreshCurTab();
    // Closes the gaps that sold items leave.
    void closeGaps(ItemType type, const std::string& filter);
    // Goes to the weapon tab.
    void navToReinforce();
    // While it is on, the bag has only its equipment tabs, and a tap on a piece tells its instance id.
    // No window of the game does so yet.
    void setBagForReinforce(bool isOn, const std::function<void(int)>& onChosen, int preselectedInstanceId);
    // The player has got or spent some of a stack: its box and the details follow.
    void recount(const std::string& itemId);
    // The details show the item's new count, or go with its last piece.
    void refreshItemInfo(const std::string& itemId);
    void registerNeedToGuideNode() override;

    BagListNode* getGrid() const { return m_grid; }

private:
    static constexpr int kNoTab = -1;

    void bindTabs();
    void listenToTouches();
    int findTabAt(Touch* touch) const;
    void onTabTouchEnded(Touch* touch);
    void onTouchBesideTabs(Touch* touch);
    void highlightTab(int tab);
    void showWeaponTab();
    void showIfEmpty();
    void onItemTapped(ItemBoxWithText& box);
    void close();

    ItemInfoItem* m_details = nullptr;
    BagListNode* m_grid = nullptr;
    Node* m_emptyHint = nullptr;
    Button* m_closeButton = nullptr;
    std::vector<Sprite*> m_tabs;
    // None after a touch that was not on a tab.
    int m_curTab = 0;
    // Stays when no tab is current.
    ItemType m_listedType = ItemType::Equip;
    std::string m_listedFilter;
    // Set in the selection mode.
    std::function<void(int)> m_reinforceCallback;
};

}  // namespace Orvanta
