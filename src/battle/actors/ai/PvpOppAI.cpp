#include "battle/actors/ai/PvpOppAI.h"

#include "battle/actors/ai/AIPvpOppFight.h"
#include "battle/actors/ai/AITargets.h"

namespace Orvanta {

void PvpOppAI::decide() {
    isDetectEnemy(getEntityObject()) ? startFight() : onNeedApproach();
}

void PvpOppAI::onMoveFinished() {
    if (!isDetectEnemy(getEntityObject())) return onNeedApproach();
    setSubAI(std::make_unique<AIPvpOppFight>(getEntityObject()));
}

void PvpOppAI::onFightFinished() {
    if (hasFullSp() && feelsLikeBurst() && isDetectEnemy(getEntityObject())) return castBurstSkill();
    doRandomCustomAIAction();
}

void PvpOppAI::onNeedApproach() {
    if (moveToNearestTarget()) return;
    const float door = findNearestDoorDis(getEntityObject());
    AIHelper::moveBy(this, door, moveType(), door > 0 ? LogicDir::Right : LogicDir::Left, Bumps::stop);
}

}  // namespace Orvanta
