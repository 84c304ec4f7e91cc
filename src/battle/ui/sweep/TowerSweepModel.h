#pragma once

#include <vector>

#include "core/base/Singleton.h"

namespace Orvanta {

struct TowerFloorReward;

// Counts off the tower's floors while nobody fights.
class TowerSweepModel : public Singleton<TowerSweepModel> {
public:
    // Seconds on the server's clock; a start of -1 means that no sweep runs.
    void syncByServer(int startFloor, int endFloor, int startTime, int endTime,
                      const std::vector<TowerFloorReward>& rewards);
};

}  // namespace Orvanta
