#pragma once

#include <vector>

#include "server/pending/BattleReport.h"
#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

struct TowerFloorReward;

// The tower.
class WebServersTower : public ReturnCodes {
public:
    static void enterTowerFight(const CodeDone<>& done);
    static BattleReport describeWin(float hpPer);
    // The floor, whether another follows, and its reward.
    static void towerFightSuccess(float hpPer, const Done<int, bool, const TowerFloorReward&>& done);
    // The role that goes on, or -1.
    static void towerFightFailed(const CodeDone<int>& done);
    static void resetTower(const Done<>& done);
    // The first floor and the last, the seconds for all, and their rewards.
    static void towerSweepStart(const Done<int, int, int, const std::vector<TowerFloorReward>&>& done);
    static void towerSweepEnd(const Done<>& done);
    static void towerSweepImmed(const Done<>& done);
};

}  // namespace Orvanta
