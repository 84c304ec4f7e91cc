#pragma once

#include <string>

#include "core/base/Observer.h"

namespace Orvanta {

class AidEntData;
class CharacterData;
class EquipData;
class PolicyChartData;
class PolicyEntData;

// Hears of changes in the player's record.
class IGlobalObserver : public Observer<IGlobalObserver> {
public:
    virtual void OBS_RecordMoneyChanged() {}
    virtual void OBS_characterLevelChanged() {}
    virtual void OBS_equipCreated(const EquipData*) {}
    virtual void OBS_equipReinforeced(const EquipData*) {}
    virtual void OBS_policyRoleCreated(const PolicyEntData*) {}
    virtual void OBS_policyChartCreated(const PolicyChartData*) {}
    virtual void OBS_playerCreated(const CharacterData*) {}
    virtual void OBS_aidCreated(const AidEntData*) {}
    virtual void OBS_energyChanged() {}
    virtual void OBS_sweepChanged() {}
    // Once per login.
    virtual void OBS_gameInited() {}
    virtual void OBS_fragmentChanged(const std::string& /*itemId*/) {}
    virtual void OBS_materialChanged(const std::string& /*itemId*/) {}
    virtual void OBS_talentPointChanged() {}
    virtual void OBS_recordReloaded() {}
    virtual void OBS_enterTimesChanged() {}
    virtual void OBS_resetPveDuelTimes() {}
    virtual void OBS_refreshWantedDataMap() {}
    virtual void OBS_resetTowerTimes() {}
};

}  // namespace Orvanta
