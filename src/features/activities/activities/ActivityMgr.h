#pragma once

#include <functional>
#include <string>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/activities/activities/IActivityObserver.h"

namespace Orvanta {

// Claims the rewards of activities, and tells them what the player spends and charges.
class ActivityMgr : public Singleton<ActivityMgr>, public Observable<IActivityObserver> {
public:
    // One at a time. The observers hear the outcome; `onSuccess` is for a caller whose window may be gone by
    // then, and for one who settles a price.
    void claimActivity(const std::string& id, int index, bool showReward,
                       const std::function<void()>& onSuccess = nullptr);
    void statusChanged(const std::string& id, int status);

    void onCostGold(int amount);
    void onCostCopper(int amount);
    void onChargeGold(int gold);
    void onUseItem(const std::string& key, int count);
    void onPassNormalStage(const std::string& key, int count);

    // What is done once for each login is done again.
    void resetOnceRecordFlag() { m_isChargeDayCounted = false; }

private:
    bool m_isChargeDayCounted = false;
};

}  // namespace Orvanta
