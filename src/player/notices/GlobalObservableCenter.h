#pragma once

#include <string>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "player/notices/IGlobalObserver.h"

namespace Orvanta {

// Carries changes of the player's record to the screens. From a login until the first scene stands, all but
// the four events at the end are dropped.
class GlobalObservableCenter : public Singleton<GlobalObservableCenter>, public Observable<IGlobalObserver> {
public:
    GlobalObservableCenter();

    // Opens the gate and greets the player, once per login.
    void notifyGameInited();
    void resetLoginState();
    bool isNotifyEnabled() const { return m_isNotifyEnabled; }

    void notifyRecordMoneyChanged();
    void notifyCharacterLevelChanged();
    void notifyEquipCreated(const EquipData* equip);
    void notifyEquipReinforeced(const EquipData* equip);
    void notifyPolicyRoleCreated(const PolicyEntData* role);
    void notifyPolicyChartCreated(const PolicyChartData* chart);
    void notifyPlayerCreated(const CharacterData* character);
    void notifyAidCreated(const AidEntData* aid);
    void notifyEnergyChanged();
    void notifySweepChanged();
    void notifyFragmentChanged(const std::string& itemId);
    void notifyMaterialChanged(const std::string& itemId);
    void notifyTalentPointChanged();
    void notifyRecordReloaded();

    void notifyEnterTimesChanged();
    void notifyResetDuelTimes();
    void notifyRefreshWantedDataMap();
    void notifyResetTowerTimes();

private:
    template <class... Parameters, class... Arguments>
    void notifyGated(void (IGlobalObserver::*event)(Parameters...), const Arguments&... arguments) const {
        if (m_isNotifyEnabled) notify(event, arguments...);
    }

    bool m_isNotifyEnabled = false;
    static inline bool s_isGameInited = false;
};

}  // namespace Orvanta
