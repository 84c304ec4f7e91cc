#include "player/rules/droppedEnergy.h"

#include "config/rewardOf.h"
#include "core/base/ClampedNumbers.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

int droppedEnergy() {
    int energy = 0;
    if (const StageGlobalInfoManager* session = findStageSession())
        for (const auto& [reference, count] : session->getDropItemIdMap())
            if (const RewardDataInfo& reward = rewardOf(reference); reward.Type == ItemType::Energy)
                energy = clampedSum(energy, clampedProduct(reward.RewardNum, count));
    return energy;
}

}  // namespace Orvanta
