#include "battle/ui/sweep/TowerSweepModel.h"

namespace Orvanta {

void TowerSweepModel::syncByServer(int, int, int, int, const std::vector<TowerFloorReward>&) {
    NOT_BUILT("TowerSweepModel::syncByServer");
}

}  // namespace Orvanta
