#pragma once

#include <array>
#include <functional>
#include <memory>
#include <set>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/widgets/CheckBoxTabs.h"
#include "features/items/IUIGeneral.h"
#include "town/topbar/KeepsMoneyInSight.h"

namespace Orvanta {

class EquipData;
class EquipFuncLayerTabController;
class ItemScrollView;
enum class PackDataSortType : int;

// The list of the player's equipment beside three tabs that strengthen, refine and transfer the chosen piece.
class EquipFuncLayer : public KeepsMoneyInSight,
                       public Singleton<EquipFuncLayer>,
                       public IUIGeneral,
                       public GuideHelper {
public:
    EquipFuncLayer();
    ~EquipFuncLayer() override;

    // Calls back when it is built and shows its first piece. The caller pushes it, before or after that.
    void showAsync(const std::function<void(EquipFuncLayer*)>& ready);
    void switchTo(int tab);
    void changeCurEquip(int instanceId);
    // Null when none is chosen or the player no longer has it.
    EquipData* getCurEquip() const;
    // -1 then.
    int getCurEquipId() const;

    void refreshEquipList();
    void refreshEquips(const std::set<int>& instanceIds);
    void selectHeadItems(const std::set<int>& instanceIds);
    void fireReinforceSuccess() const;
    void fireGuideCallback() { finishGuideStep(); }

    void onEnter() override;
    void onExit() override;
    void onReShow() override;
    // The list and the open tab, as when they were opened.
    void followRecord();
    void preparePreload() override;
    void afterPreloaded() override;
    void registerNeedToGuideNode() override;

    // Both are set by the opener: the piece to show first, and what hears of each growth during this visit.
    int m_pendingEquipId = -1;
    std::function<void()> m_reinforceSuccessCallback;

private:
    struct Tab {
        Node* panel = nullptr;
        std::unique_ptr<EquipFuncLayerTabController> controller;
    };

    bool initImp();
    void bindTabs();
    void bindList();
    void fillList(PackDataSortType order);
    std::unique_ptr<EquipFuncLayerTabController> createController(int tab);
    EquipFuncLayerTabController* getCurController() const;
    void setTabBtnChecked(int tab) { m_tabButtons.checkAndLock(tab); }
    void onCloseBtnClicked();
    void onNavEquipSetBtnClicked();
    // Uploads what the visit has gathered, once.
    void _dispose();

    ItemScrollView* m_list = nullptr;
    CheckBoxTabs m_tabButtons;
    std::array<Tab, 3> m_tabs;
    int m_curTab = -1;
    bool m_isDisposed = false;
};

}  // namespace Orvanta
