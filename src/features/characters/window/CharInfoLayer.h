#pragma once

#include <array>
#include <functional>
#include <memory>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/widgets/CheckBoxTabs.h"
#include "features/items/IUIGeneral.h"
#include "player/notices/IGlobalObserver.h"
#include "record/UnsentChoice.h"
#include "town/topbar/KeepsMoneyInSight.h"

namespace engine {
class Button;
}

namespace Orvanta {

class CharHeadListNode;
class CharInfoLayerTabController;
class CharInfoPanelNode;
struct ItemDataInfo;

// The character window: one of the player's characters with what it wears, and four tabs that make it grow.
// It is built once for each player and kept.
class CharInfoLayer : public KeepsMoneyInSight,
                      public Singleton<CharInfoLayer>,
                      public IUIGeneral,
                      public GuideHelper,
                      public IGlobalObserver {
public:
    // By which the town opens it again.
    static constexpr char kName[] = "EquipLayer";

    CharInfoLayer();
    ~CharInfoLayer() override;
    // Calls back when it shows the team's leader on its first tab.
    void showAsync(const std::function<void(CharInfoLayer*)>& ready);

    void preparePreload() override;
    void afterPreloaded() override;
    void onEnter() override;
    void onExit() override;
    void onReShow() override;
    void registerNeedToGuideNode() override;
    void OBS_equipReinforeced(const EquipData*) override { refreshNumbers(); }
    void OBS_fragmentChanged(const std::string& itemId) override;
    void OBS_recordReloaded() override;

    void switchTo(int index);
    void changeChar(const CharacterData& character);
    // Each may be null.
    const CharacterData* getCurChar() const;
    CharInfoLayerTabController* getCurTabController() const;
    bool isCurTabNeedGacha() const;

    void refreshTotalProp();
    // Power and properties, wherever the window shows them.
    void refreshNumbers();
    // Of the character that has grown, which need not be the shown one any more.
    void refreshStarInfo(const std::string& characterId);
    void refreshRarityInfo(const std::string& characterId);

    void onNotEnoughItem(const ItemDataInfo* item, int count);
    void onNavCharSetBtnClicked();
    void onLevelBtnClicked();
    void onDemoBtnClicked();
    void onAutoEquipClicked();
    void onCloseBtnClicked();

    // Lifts the figure, its slots and the close button above a window that opens beside them.
    void _setAllEquipNodeUp(bool up);
    void _setCloseBtnUp(bool up);
    // Sends what the visit has left waiting; once for each.
    void _dispose();

private:
    struct Tab {
        Node* panel = nullptr;
        std::unique_ptr<CharInfoLayerTabController> controller;
    };

    bool isBuilt() const { return m_panel != nullptr; }
    void initImp();
    void bindTab(int index);
    std::unique_ptr<CharInfoLayerTabController> createController(int index);
    void setTabBtnChecked(int index);
    void showChar(const CharacterData& character);
    void refreshLevel(const CharacterData& character);
    void tellTab(void (CharInfoLayerTabController::*event)());

    CharInfoPanelNode* m_panel = nullptr;
    CharHeadListNode* m_heads = nullptr;
    Node* m_propertyBox = nullptr;
    Node* m_closeBtn = nullptr;
    Node* m_handbookBtn = nullptr;
    // Null in a layout without it.
    Button* m_levelBtn = nullptr;
    std::array<Tab, 4> m_tabs;
    CheckBoxTabs m_tabButtons;
    int m_curTab = -1;
    int m_charInstanceId = -1;
    const UnsentChoice m_character = UnsentChoice::ofHeroes({&m_charInstanceId, 1});
    bool m_isDisposed = false;
};

}  // namespace Orvanta
