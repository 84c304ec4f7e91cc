#pragma once

#include <functional>

#include <map>

#include "core/base/Singleton.h"
#include "modes/pve/PubBossStatusData.h"
#include "record/json/Json.h"
#include "record/types/Property.h"

namespace Orvanta {

class EntityObject;
struct NPCEntInfo;

// The boss that all players fight.
class PubBossMgr : public Singleton<PubBossMgr> {
public:
    // Whether a boss that the player has fought has ended since the last question: its mail may have come.
    bool checkAndFetchGetMailInfo();
    void loadConfigFromFile();
    void loadOnlineCfg(const JsonValue& config);
    void applyBossAttr(int bossType, EntityObject* boss, const NPCEntInfo* info);
    bool hasPubBossDrumbuff(int bossType) const;

    PubBossStatusData& getStatusCache(int bossType) { return m_statusCache[bossType]; }
    void getStatus(int bossType, const std::function<void(bool)>& done);
    // Whether a fight that starts now must be paid.
    bool isForceFight(int bossType);
    // Takes the price of such a fight from the record.
    bool trackingCost(int bossType);

    // From 1; 0 without one.
    PROPERTY(int, FortSelfGuildRank, 0)

private:
    std::map<int, PubBossStatusData> m_statusCache;
};

}  // namespace Orvanta
