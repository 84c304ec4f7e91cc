/*
 * Declares the souls window, which is at once a module window and an observer of the soul manager.
 * Its current tab and soul form the state that the tab controllers work from. Taps, frame updates
 * and notices reach a controller through getCurTabController, so hidden tabs do no work.
 */
#pragma once

#include <array>
#include <memory>

#include "core/widgets/CheckBoxTabs.h"
#include "core/windows/ModuleUI.h"
#include "features/companions/souls/ISoulObserver.h"
#include "features/companions/souls/ui/SoulTabController.h"

namespace engine {
class Armature;
class ListView;
class Sprite;
}  // namespace engine

namespace Orvanta {

class SoulHeadTabBtn;

// The frame of the souls: their list and picture, and four tabs that grow, summon, decompose and pillage
// them.
class SoulMainUI : public ModuleUI, public ISoulObserver {
public:
    // The values serve as indices into m_contents and m_controllers and, plus one, as the child
    // names in the layout. A new tab needs the next value, a larger kTabCount and a case in
    // createController.
    enum class Tab : int { soul = 0, summon = 1, decompose = 2, pillage = 3 };

    static SoulMainUI* create() { return createObject<SoulMainUI>(); }

    bool init() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    // The player may have bought copper or recruited a carrier.
    void onReShow() override { refreshTab(true); }

    // Opens the pillage tab for the given soul, whichever soul was current before.
    void navPillageTab(int soulId);
    void navToDecomposeTab() { switchTo(Tab::decompose); }
    void navToGachaTab() { switchTo(Tab::summon); }
    void switchTo(Tab tab);
    // Also the callback of the head list's entries; it tells the current tab and then refreshes
    // the window.
    void changeSoul(int soulId);
    void refreshUI();
    void playLevelupEffect();
    void onCloseBtnClicked() { closeIfOnTop(); }
    void onHelpDetailClicked() { getCurTabController()->onHelpDetailClicked(); }

    // There is one from `init` on.
    SoulTabController* getCurTabController() const { return m_controllers[static_cast<int>(m_tab)].get(); }
    int getCurSoulId() const { return m_soulId; }

    // Growth in level or advance level refreshes the tab and plays the effect, while the notices
    // further down that call refreshTab play none.
    void OBS_OnSoulLevelChanged(int, bool isOk) override { showGrowth(isOk); }
    void OBS_OnSoulAdvanceLevelChanged(int, bool isOk) override { showGrowth(isOk); }
    void OBS_OnSoulEquipChanged(int, bool isOk) override;
    void OBS_OnSoulLightChanged(bool isOk) override;
    void OBS_OnSoulLightRewardsClaimed(bool isOk) override { refreshTab(isOk); }
    void OBS_OnSoulDecomposeChanged(int, bool isOk) override { refreshTab(isOk); }
    void OBS_OnSoulPillageReport(int, bool isOk) override { refreshTab(isOk); }
    void OBS_OnSoulRefreshData(bool isOk) override { refreshTab(isOk); }

private:
    static constexpr int kTabCount = 4;

    bool createBasicUI();
    void createSoulHeadList();
    SoulHeadTabBtn* createHeadTabBtn(int soulId);
    std::unique_ptr<SoulTabController> createController(Tab tab);
    void setTabBtnChecked(int index);
    void refreshHeadTabSelectShow();
    void refreshTab(bool isOk);
    void showGrowth(bool isOk);

    Tab m_tab = Tab::soul;
    int m_soulId = 0;
    CheckBoxTabs m_tabButtons;
    std::array<Node*, kTabCount> m_contents{};
    // Owned here and null until switchTo first opens the tab. They hold references to this window
    // and their content node, so they must not outlive it.
    std::array<std::unique_ptr<SoulTabController>, kTabCount> m_controllers;
    Node* m_iconGroup = nullptr;
    Node* m_headGroup = nullptr;
    Node* m_helpBtn = nullptr;
    ListView* m_headList = nullptr;
    Sprite* m_picture = nullptr;
    Armature* m_levelUpEffect = nullptr;
};

}  // namespace Orvanta
