#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "features/activities/missions/Mission.h"
#include "record/json/Json.h"

namespace Orvanta {

// The day's missions and their chests.
class DayMissionManager : public Singleton<DayMissionManager> {
public:
    void loadDayMissionConfig();
    // Replaces the chests.
    void loadChestInfoConfig(const JsonValue& config, const char* key);
    void loadOnlineRecord(const JsonValue& record);
    // The offline game's own day; `force` begins a new one at once.
    void gernerateDayMissionRecord(bool force);
    // From the save.
    void loadFromJson(JsonDocument& document);

    // Of the day's chests.
    std::vector<bool> m_hasGetChestRecord;
    // Progress that the server doesn't know yet, by mission id.
    std::map<std::string, Mission> m_pendingMissions;
    // The day's missions, by id.
    std::map<std::string, Mission>& getDayMissionRecordInfo() { return m_dayMissions; }
    std::map<std::string, Mission> m_dayMissions;
};

}  // namespace Orvanta
