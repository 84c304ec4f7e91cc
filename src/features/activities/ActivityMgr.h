#pragma once

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/activities/activities/IActivityObserver.h"

namespace Orvanta {

// The activities and their rewards.
class ActivityMgr : public Singleton<ActivityMgr>, public Observable<IActivityObserver> {
public:
    // The observers hear the outcome.
    void claimActivity(const std::string& id, int index, bool showReward);
    // What is done once for each login is done again.
    void resetOnceRecordFlag();
    // For the activities that reward spending.
    void onCostGold(int amount);
    void onCostCopper(int amount);
    // For those that reward charging.
    void onChargeGold(int gold);

private:
    void takeClaim(const std::string& id, int index, bool showReward);

    bool m_isClaiming = false;
};

}  // namespace Orvanta
