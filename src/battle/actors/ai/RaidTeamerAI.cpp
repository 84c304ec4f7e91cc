#include "battle/actors/ai/RaidTeamerAI.h"

#include "battle/actors/ai/AITargets.h"
#include "core/layout/ScreenHelpers.h"

namespace Orvanta {

void RaidTeamerAI::decide() {
    const float gap = getDisWithPlayer(getEntityObject());
    if (std::abs(gap) >= m_aiData.follower.maxRange) return closeGap(gap, Bumps::ignore);
    if (!doRandomCustomAIAction() && isDetectEnemyByScreenRange(getEntityObject())) startFight();
}

void RaidTeamerAI::onMoveFinished() {
    const float gap = getDisWithPlayer(getEntityObject());
    if (std::abs(gap) > phoneSize.width / 2) return closeGap(gap, Bumps::ignore);
    if (isDetectEnemyByScreenRange(getEntityObject())) return startFight();
    if (std::abs(gap) < m_aiData.follower.maxRange) doRandomCustomAIAction();
}

void RaidTeamerAI::onFightFinished() {
    if (hasFullSp() && isDetectEnemyByScreenRange(getEntityObject()) && feelsLikeBurst())
        return castBurstSkill();
    setSubAI(nullptr);
}

void RaidTeamerAI::onNeedApproach() {
    if (!moveToNearestTarget()) doRandomCustomAIAction();
}

}  // namespace Orvanta
