#pragma once

#include "core/base/Singleton.h"

namespace Orvanta {

// The activities and their rewards.
class ActivityMgr : public Singleton<ActivityMgr> {
public:
    // What is done once for each login is done again.
    void resetOnceRecordFlag();
    // For the activities that reward spending.
    void onCostGold(int amount);
    void onCostCopper(int amount);
    // For those that reward charging.
    void onChargeGold(int gold);
};

}  // namespace Orvanta
