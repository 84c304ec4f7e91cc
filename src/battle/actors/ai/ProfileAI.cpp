#include "battle/actors/ai/ProfileAI.h"

#include "battle/actors/ai/AIMoveRandom.h"
#include "battle/actors/ai/AITargets.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/BaseWorld.h"

namespace Orvanta {
namespace {

constexpr float kStepBeforeTarget = 100;

std::size_t countOf(const AIActionList& list) {
    return std::min({list.actionTypes.size(), list.actionParams.size(), list.actIntervals.size()});
}

LogicDir towards(float way) {
    return way > 0 ? LogicDir::Right : LogicDir::Left;
}

}  // namespace

bool ProfileAI::doCustomAIAction(std::string type, std::string param, float waitTime) {
    static const std::set<std::string> kTalking{"moveAndTalk", "moveRandomAndTalk", "playAnimAndTalk",
                                                "playLoopAnimAndTalk", "fightAndTalk"};
    if (kTalking.contains(type)) {
        const std::size_t bar = param.find('|');
        if (bar == std::string::npos) return false;
        AIHelper::talk(this, getEntityObject(), param.substr(bar + 1, param.find('|', bar + 1) - bar - 1), 0);
        type.erase(type.find("AndTalk"));
        param.erase(bar);
    }
    return doPlainAction(type, param, waitTime);
}

bool ProfileAI::doPlainAction(const std::string& type, const std::string& param, float waitTime) {
    if (type == "talk") {
        AIHelper::talk(this, getEntityObject(), param, waitTime);
    } else if (type == "move") {
        const float way = Value(param).asFloat();
        AIHelper::moveBy(this, way, moveType(), towards(way), Bumps::stop);
    } else if (type == "moveRandom") {
        AIHelper::moveBy(this, drawBetween(m_aiData.MinWanderRange, m_aiData.MaxWanderRange), moveType(),
                         LogicDir::None, Bumps::stop);
    } else if (type == "playAnim" || type == "playLoopAnim") {
        getEntityObject()->playAnimForbidUpdateIdle(param, type == "playLoopAnim");
        if (waitTime != 0) AIHelper::waitWithTime(this, waitTime, WaitPose::keep);
    } else if (type == "fight") {
        AIHelper::EnemyFight(this, Value(param).asInt(), m_aiData);
    } else {
        return false;
    }
    return true;
}

bool ProfileAI::doListedAction(const AIActionList& list, std::size_t index) {
    return doCustomAIAction(list.actionTypes[index], list.actionParams[index], list.actIntervals[index]);
}

bool ProfileAI::doRandomCustomAIAction() {
    // Not every action takes the place of what has ended, whose report would come again for ever.
    setSubAI(nullptr);
    const int count = static_cast<int>(countOf(m_aiData.randomBehavior));
    return count > 0 &&
           doListedAction(m_aiData.randomBehavior, static_cast<std::size_t>(Random::between(0, count - 1)));
}

void ProfileAI::doHpChangeAIAction(int oldHp, int newHp) {
    const AIHpActionList& list = m_aiData.hpBehavior;
    for (std::size_t i = 0;
         i < std::min({list.hpPers.size(), list.actionTypes.size(), list.actionParams.size()}); ++i) {
        const float threshold = static_cast<float>(getEntityObject()->getMaxHp()) * list.hpPers[i];
        if (static_cast<float>(oldHp) > threshold && static_cast<float>(newHp) <= threshold)
            doCustomAIAction(list.actionTypes[i], list.actionParams[i], 0);
    }
}

void ProfileAI::doFollowEntity(float wanderRange) {
    const AIDataInfo::Follower& follower = m_aiData.follower;
    const BaseWorld* world = getEntityObject()->getCurWorld();
    const EntityObject* leader =
        world && !follower.followName.empty() ? world->getEntityByName(follower.followName) : nullptr;
    if (!leader || leader->isDeadOrDying()) return wander(wanderRange);
    const float gap = getEntityObject()->getPositionX() - (leader->getPositionX() + follower.posDx);
    if (std::abs(gap) > follower.maxRange)
        closeGap(gap, Bumps::stop);
    else
        wait();
}

void ProfileAI::wait() {
    AIHelper::waitWithTime(this, drawBetween(m_aiData.MinWaitInterval, m_aiData.MaxWaitInterval),
                           WaitPose::standBy);
}

void ProfileAI::wander(float range) {
    setSubAI(std::make_unique<AIMoveRandom>(getEntityObject(), range, m_aiData.MinWanderWaitTime,
                                            m_aiData.MaxWanderWaitTime, moveType(), LogicDir::None));
}

void ProfileAI::closeGap(float gap, Bumps bumps) {
    AIHelper::moveBy(this, std::abs(gap), moveType(), oppositeOf(towards(gap)), bumps);
}

bool ProfileAI::moveToNearestTarget() {
    LogicDir dir = LogicDir::Right;
    const float distance = getNearestTargetDistance(getEntityObject(), dir);
    if (distance == kNoTarget) return false;
    AIHelper::moveBy(this, distance - kStepBeforeTarget, moveType(), dir, Bumps::stop);
    return true;
}

bool ProfileAI::runLoopAction() {
    const std::size_t count = countOf(m_aiData.loopBehavior);
    if (count == 0) return false;
    doListedAction(m_aiData.loopBehavior, std::exchange(m_loopIndex, (m_loopIndex + 1) % count));
    return true;
}

float ProfileAI::getLoopInterval() const {
    return m_loopIndex < countOf(m_aiData.loopBehavior) ? m_aiData.loopBehavior.actIntervals[m_loopIndex] : 0;
}

}  // namespace Orvanta
