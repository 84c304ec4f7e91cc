#include "battle/actors/ai/ProtegeAI.h"

#include "battle/actors/ai/AITargets.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"

namespace Orvanta {
namespace {

constexpr float kNearEnough = 200;

}  // namespace

void ProtegeAI::onExcute(float dt) {
    if (runSubAI(dt) || !m_isReady) return;
    EntityObject* entity = getEntityObject();
    const float gap = getDisWithPlayer(entity);
    if (isDetectEnemy(entity)) {
        const GameWorld* world = GameFrame::currentWorld();
        if ((world && world->getIsInBossFight()) || std::abs(gap) < m_aiData.follower.maxRange)
            doRandomCustomAIAction();
        else
            walkToPlayer(gap, Bumps::ignore);
    } else if (std::abs(gap) >= kNearEnough) {
        if (entity->getActionInfo().canChangeFaceDir || entity->getCurFaceDir() == dirOf(-gap))
            walkToPlayer(gap, Bumps::stop);
    }
}

void ProtegeAI::walkToPlayer(float gap, Bumps bumps) {
    closeGap(gap, bumps);
    m_isReady = false;
}

void ProtegeAI::onCustomMessage(AIMsg message) {
    if (message == AIMsg::WaitFinished) {
        m_isReady = true;
        setSubAI(nullptr);
    } else {
        const bool hasWalked = message == AIMsg::MoveFinished || message == AIMsg::SubAborted;
        if (!hasWalked || !runLoopAction()) wait();
    }
}

}  // namespace Orvanta
