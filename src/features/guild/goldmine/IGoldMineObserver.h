#pragma once

#include <string>

#include "core/base/Observer.h"

namespace Orvanta {

// Hears how the gold mine's requests have ended.
class IGoldMineObserver : public Observer<IGoldMineObserver> {
public:
    // The id is empty for the player's own mines.
    virtual void OBS_OnGoldMineRefreshData(bool /*isOk*/, const std::string& /*userId*/) {}
    // Work, harvest or a steal.
    virtual void OBS_OnGoldMineStatusChanged(bool /*isOk*/, int /*mineId*/) {}
    virtual void OBS_OnGoldMineUpgrade(bool /*isOk*/, int /*mineId*/) {}
    virtual void OBS_OnGoldMineLogChanged(bool /*isOk*/) {}
};

}  // namespace Orvanta
