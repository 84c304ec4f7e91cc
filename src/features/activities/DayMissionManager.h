#pragma once

#include "core/Singleton.h"

namespace Orvanta {

// The day's missions and their chests.
class DayMissionManager : public Singleton<DayMissionManager> {
public:
    void loadDayMissionConfig();
};

}  // namespace Orvanta
