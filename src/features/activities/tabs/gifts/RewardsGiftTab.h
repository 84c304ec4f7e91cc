/*
 * Declares the tab of a gift claimed as a whole.
 */
#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// A gift that is collected once.
class RewardsGiftTab : public ActivityTab {
public:
    static RewardsGiftTab* create(const ActivityInfo* activity) {
        return createObject<RewardsGiftTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void refresh() override;
    void onBtnClicked();
    void onClaimed(int step, bool isOk, const std::string& text) override;
    // Locked from the tap until the reply, which sets the flag again.
    bool lockUI() const override { return !m_isReady; }

private:
    // For this activity basic.cost holds a claim status, not a price.
    bool isWaiting() const { return m_activity->basic.cost == ActivityExtraInfo::kClaimable; }
    void onCollected();
};

}  // namespace Orvanta
