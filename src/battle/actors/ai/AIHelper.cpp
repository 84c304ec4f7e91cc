#include "battle/actors/ai/AIHelper.h"

#include "battle/actors/ai/AINpcFight.h"
#include "battle/actors/ai/AITargets.h"
#include "battle/actors/ai/atoms/AtomAttackAI.h"
#include "battle/actors/ai/atoms/AtomDirectMoveAI.h"
#include "battle/actors/ai/atoms/AtomWaitAI.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"

namespace Orvanta {
namespace {

template <class Action, class... Arguments>
void start(IAIAgent* agent, const Arguments&... arguments) {
    if (agent && agent->getEntityObject())
        agent->setSubAI(std::make_unique<Action>(agent->getEntityObject(), arguments...));
}

template <class Action, class... Arguments>
void start(EntityObject* entity, const Arguments&... arguments) {
    if (entity) entity->setAI(std::make_unique<Action>(entity, arguments...));
}

}  // namespace

void AIHelper::moveBy(IAIAgent* agent, float distance, EntityMoveType type, LogicDir dir, Bumps bumps) {
    start<AtomDirectMoveAI>(agent, distance, type, dir, bumps);
}

void AIHelper::moveBy(EntityObject* entity, float distance, EntityMoveType type, LogicDir dir, Bumps bumps) {
    start<AtomDirectMoveAI>(entity, distance, type, dir, bumps);
}

void AIHelper::AttackTarget(IAIAgent* agent, EntityObject* target, const std::string& skillId) {
    start<AtomAttackAI>(agent, target, skillId);
}

void AIHelper::AttackTarget(EntityObject* entity, EntityObject* target, const std::string& skillId) {
    start<AtomAttackAI>(entity, target, skillId);
}

void AIHelper::waitWithTime(IAIAgent* agent, float seconds, WaitPose pose) {
    start<AtomWaitAI>(agent, seconds, pose);
}

void AIHelper::waitWithTime(EntityObject* entity, float seconds, WaitPose pose) {
    start<AtomWaitAI>(entity, seconds, pose);
}

void AIHelper::EnemyFight(IAIAgent* agent, int attackTimes, const AIDataInfo& aiData) {
    if (agent && agent->getEntityObject())
        start<AINpcFight>(agent, getNearestTarget(agent->getEntityObject()), attackTimes, aiData);
}

void AIHelper::talk(IAIAgent* agent, EntityObject* entity, std::string text, float waitTime) {
    constexpr std::string_view kRandomMark = "fromRadom";
    if (const std::size_t mark = text.find(kRandomMark); mark != std::string::npos)
        text = ConfigDataManager::getInstance()->getRandomTalkId(text.substr(mark + kRandomMark.size(), 1));
    if (text.find("talkSound_") != std::string::npos)
        AudioManager::getInstance()->playInGameSoundEffectOnce(text, entity->getPositionX());
    entity->talk(text);
    if (waitTime > 0) waitWithTime(agent, waitTime, WaitPose::keep);
}

float drawBetween(float one, float other) {
    return std::min(one, other) + std::abs(one - other) * static_cast<float>(Random::unit());
}

int drawWholeBetween(float one, float other) {
    return Random::between(static_cast<int>(std::min(one, other)), static_cast<int>(std::max(one, other)));
}

}  // namespace Orvanta
