#pragma once

#include <vector>

#include "core/Singleton.h"
#include "record/json/Json.h"

namespace Orvanta {

// The day's missions and their chests.
class DayMissionManager : public Singleton<DayMissionManager> {
public:
    void loadDayMissionConfig();
    void loadOnlineRecord(const JsonValue& record);

    // Of the day's chests.
    std::vector<bool> m_hasGetChestRecord;
};

}  // namespace Orvanta
