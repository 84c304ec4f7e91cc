#include "battle/actors/ai/RenderEntAI.h"

namespace Orvanta {

void RenderEntAI::onExcute(float dt) {
    if (!runSubAI(dt)) runLoopAction();
}

void RenderEntAI::onCustomMessage(AIMsg message) {
    if (message == AIMsg::WaitFinished)
        setSubAI(nullptr);
    else if (message != AIMsg::AttackFinished)
        AIHelper::waitWithTime(this, getLoopInterval(), WaitPose::standBy);
}

}  // namespace Orvanta
