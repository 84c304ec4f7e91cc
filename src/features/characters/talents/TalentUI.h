#pragma once

#include <functional>
#include <optional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/characters/talents/TalentActiveNode.h"
#include "features/characters/talents/TalentPages.h"
#include "player/notices/IGlobalObserver.h"

namespace Orvanta {

class ButtonWithLabel;

// The tree of talents: the player opens them in their order, singly or as many as points and copper allow.
class TalentUI : public ModuleUI, public GuideHelper, public IGlobalObserver {
public:
    // Built at once, or without a stall.
    static TalentUI* create();
    static void createAsync(const std::function<void(TalentUI*)>& ready) { Orvanta::createAsync(ready); }
    TalentUI();
    ~TalentUI() override;

    void preparePreload() override;
    void afterPreloaded() override { initImp(); }
    void registerNeedToGuideNode() override;
    void OBS_RecordMoneyChanged() override;

    void refreshData(bool isAnimated);
    void refreshAttr(bool withEffect);
    void showUpgradeLabelEffect();
    void refreshCopperCoin();
    void doActiveTalentNode(bool showAlerts);
    void showNotEnoughTalentPointUI();

private:
    void initImp();
    void refreshButtons();
    void onActivePressed();
    void onAutoPressed();
    void onClosePressed();
    void requestActivation(bool showAlerts);
    void onActivationShown();
    void goOn();
    void endAutoRun();

    std::optional<TalentPages> m_pages;
    RefPtr<TalentActiveNode> m_activeNode;
    Node* m_closeBtn = nullptr;
    ButtonWithLabel* m_activeBtn = nullptr;
    ButtonWithLabel* m_autoBtn = nullptr;
    Label* m_copperLabel = nullptr;
    // Built, and no activation is under way.
    bool m_isReady = false;
    bool m_isAutoRunning = false;
};

}  // namespace Orvanta
