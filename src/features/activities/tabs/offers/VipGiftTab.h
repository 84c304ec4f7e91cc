#pragma once

#include <string>

#include "core/base/ObservesOnStage.h"
#include "features/activities/window/ActivityTab.h"
#include "features/activities/window/StepList.h"
#include "features/shop/offers/VipGiftManager.h"

namespace Orvanta {

// The gift bags that VIP levels may buy; each step names one.
class VipGiftTab : public ObservesOnStage<ActivityTab, VipGiftManager, IVipGiftObserver> {
public:
    static VipGiftTab* create(const ActivityInfo* activity) { return createObject<VipGiftTab>(activity); }
    bool init(const ActivityInfo* activity) override;

    void onItemBtnClicked(int step);
    void onClaimed(int step, bool isOk, const std::string& text) override;

    void update(float dt) override;
    void OBS_HaveBuyVipGift(bool isOk, const std::string& giftId, const std::string& message) override;

private:
    const std::string& giftIdOf(int step) const { return m_activity.step(step).strTarget; }
    Widget* createRow(int step);
    void refreshItem(Widget& row, int step) const;

    StepList m_rows;
    int m_vipLevel = 0;
};

}  // namespace Orvanta
