#pragma once

#include "core/base/Observer.h"

namespace Orvanta {

// Hears of each request about souls that has ended, well or not.
class ISoulObserver : public Observer<ISoulObserver> {
public:
    virtual void OBS_OnSoulLevelChanged(int /*soulId*/, bool /*isOk*/) {}
    virtual void OBS_OnSoulAdvanceLevelChanged(int /*soulId*/, bool /*isOk*/) {}
    virtual void OBS_OnSoulEquipChanged(int /*soulId*/, bool /*isOk*/) {}
    virtual void OBS_OnSoulLightChanged(bool /*isOk*/) {}
    virtual void OBS_OnSoulLightRewardsClaimed(bool /*isOk*/) {}
    virtual void OBS_OnSoulDecomposeChanged(int /*soulId*/, bool /*isOk*/) {}
    virtual void OBS_OnSoulPillageTargetsChanged(int /*soulId*/, bool /*isOk*/) {}
    virtual void OBS_OnSoulPillageReport(int /*soulId*/, bool /*isOk*/) {}
    virtual void OBS_OnSoulRefreshData(bool /*isOk*/) {}
};

}  // namespace Orvanta
