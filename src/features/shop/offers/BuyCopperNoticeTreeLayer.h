/*
 * Declares the window that sells one or ten shakes of the copper tree; both buttons end in the
 * same buy(). It builds on DailyPurchaseWindow for the price and count labels, and takes prices,
 * chests and hits from CopperTreeMgr. The manager answers through the two OBS_ overrides, after a
 * claimed chest and after each reply to a refresh.
 */
#pragma once

#include "core/base/LocalTriggerTimer.h"
#include "core/base/ObservesOnStage.h"
#include "core/widgets/RewardChest.h"
#include "engine/text/Label.h"
#include "features/shop/offers/CopperTreeMgr.h"
#include "features/shop/offers/DailyPurchaseWindow.h"

namespace engine {
class LoadingBar;
}

namespace Orvanta {

class ButtonWithLabel;

// The money tree's window: sells copper for gold.
class BuyCopperNoticeTreeLayer
    : public ObservesOnStage<DailyPurchaseWindow, CopperTreeMgr, ICopperTreeObserver> {
public:
    static BuyCopperNoticeTreeLayer* create() { return createObject<BuyCopperNoticeTreeLayer>(); }
    bool init() override;
    void onReShow() override;

    void onBuyOneClicked() { buy(1); }
    void onBuyTenClicked() { buy(10); }
    void onBagClicked(int index);

    void update(float dt) override;
    // Sent only once the server has granted the claim, when getChestStatus(index) already gives 1.
    void OBS_OnChestOpened(int index) override;
    // Comes for a failed refresh too; the manager's counts and chests are then what they were
    // before.
    void OBS_OnRefreshBuyCopperData(bool isOk) override;

    // After each purchase.
    std::function<void()> m_boughtCallback;

private:
    void prepareArmatures();
    void placeChests();
    void close();
    void buy(int times);
    void takePurchase(int times, int price);
    void checkAndShowHits();

    void refreshAll();
    void showPurchases();
    void refreshCopperLabel();
    void refreshBtns();
    // That chest plays its opening; -1 is none.
    void refreshBagNode(int openedIndex);

    ButtonWithLabel* m_oneBtn = nullptr;
    ButtonWithLabel* m_tenBtn = nullptr;
    Armature* m_tree = nullptr;
    Armature* m_hit = nullptr;
    RefPtr<Label> m_hitRateLabel;
    LoadingBar* m_bar = nullptr;
    std::vector<RewardChest> m_chests;
    LocalTriggerTimer m_refreshTimer{5};
    bool m_isFailureTold = false;
};

}  // namespace Orvanta
