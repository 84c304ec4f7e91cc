/*
 * Runs a monster by keeping one sub-agent busy and choosing the next when it reports. Ticks
 * without a sub-agent start the behaviour that the profile asks for; after that the messages drive
 * the change between wandering, following, chasing, fighting and fleeing. The stored intent tells
 * a finished flight from a finished chase, as both report MoveFinished. Health, distance and
 * random draws decide between the branches.
 */
#include "battle/actors/ai/CommonFightAI.h"

#include "battle/actors/ai/AITargets.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/SkillInfoReader.h"
#include "config/records/SkillRecords.h"
#include "record/StringDefine.h"

namespace Orvanta {
namespace {

constexpr float kStillSeconds = 0.1f;
// A profile with this move type fights from where it stands.
constexpr int kRooted = -1;

}  // namespace

CommonFightAI::CommonFightAI(EntityObject* entity, const AIDataInfo& aiData)
    : ProfileAI(entity, "CommonFightAI", aiData),
      m_wanderRange(static_cast<float>(drawWholeBetween(aiData.MinWanderRange, aiData.MaxWanderRange))),
      m_isFollower(aiData.type == StringDefine::AI_TYPE_FOLLOWER) {}

void CommonFightAI::onExcute(float dt) {
    // The tick that passes the limit still returns. With steps of 0.04 the timer reads 0.04, 0.08
    // and 0.12, and the fourth tick is the first to act.
    if (m_startTimer < kStillSeconds) {
        m_startTimer += dt;
        return;
    }
    if (runSubAI(dt)) return;
    // A chase probability above 1 outranks the type, so even a follower or a guard goes for the
    // nearest target. A guard without it starts nothing on its own here.
    if (m_aiData.ChaseProbability > 1)
        moveToNearestTarget();
    else if (m_isFollower)
        doFollowEntity(m_wanderRange);
    else if (m_aiData.type != StringDefine::AI_TYPE_GUARD)
        doChaseAndAttack();
}

void CommonFightAI::onCustomMessage(AIMsg message) {
    switch (message) {
        case AIMsg::MoveFinished:
            return onMoveFinished();
        case AIMsg::AttackFinished:
        case AIMsg::FightFinished:
            if (shouldFlee()) return doFlee();
            // Goes by the name to follow, not by the follower type, so a monster of another type
            // with such a name follows as well.
            return m_aiData.follower.followName.empty() ? wait() : doFollowEntity(m_wanderRange);
        case AIMsg::NeedApproach:
            return shouldFlee() ? doFlee() : doChaseAndAttack();
        case AIMsg::WaitFinished:
            return isDetectEnemy(getEntityObject()) ? doChaseAndAttack() : followOrWander();
        case AIMsg::TargetLost:
            return shouldChase() ? doChaseAndAttack() : wait();
        case AIMsg::SubAborted:
            return;
    }
}

void CommonFightAI::onMoveFinished() {
    // Nothing here sets the intent back to none. After a flight, finished moves lead to wandering
    // until a chase replaces the intent.
    if (m_intent == Intent::flee) return wander(m_wanderRange);
    if (m_intent == Intent::chase && isDetectEnemy(getEntityObject())) return doOnceAttack();
    followOrWander();
}

void CommonFightAI::followOrWander() {
    m_isFollower ? doFollowEntity(m_wanderRange) : wander(m_wanderRange);
}

bool CommonFightAI::shouldChase() const {
    return getNearestTarget(getEntityObject()) && Random::unit() < m_aiData.ChaseProbability;
}

void CommonFightAI::doChaseAndAttack() {
    inChase();
    LogicDir dir = LogicDir::Right;
    const float distance = getNearestTargetDistance(getEntityObject(), dir);
    const SkillCompositeInfo* skill = findSkill(getEntityObject()->getCurChooseSkillId());
    // With no skill chosen there is no range to approach to, so the bout starts at once and makes
    // the choice itself. The test for kNoTarget keeps the largest float from becoming a walking
    // distance.
    if (!skill || distance < skill->attackRange || distance == kNoTarget) return doOnceAttack();
    // Goes up to half the attack range further than needed, so a small retreat doesn't put the
    // target out of reach again. A gap of 300 and a range of 100 give a way of 200 to 250.
    const float way = m_aiData.MoveType == kRooted
                          ? 0
                          : distance - skill->attackRange + drawBetween(0, skill->attackRange / 2);
    AIHelper::moveBy(this, way, moveType(), dir, Bumps::ignore);
}

void CommonFightAI::doOnceAttack() {
    AIHelper::EnemyFight(this, drawWholeBetween(m_aiData.MinFightAtkTimes, m_aiData.MaxFightAtkTimes),
                         m_aiData);
}

bool CommonFightAI::shouldFlee() const {
    const EntityObject& entity = *getEntityObject();
    // Health is tested first, so the draw is made only for a weak entity. With a share of 0.3 and
    // 200 at most, that means below 60.
    return entity.getCurHp() < m_aiData.FleeHpPer * static_cast<float>(entity.getMaxHp()) &&
           Random::unit() < m_aiData.FleeProbability;
}

void CommonFightAI::doFlee() {
    inFlee();
    // This value stays when there is no target, and the entity then runs to the right.
    LogicDir danger = LogicDir::Left;
    getNearestTargetDistance(getEntityObject(), danger);
    AIHelper::moveBy(this, m_aiData.FleeDistance, EntityMoveType::Run, oppositeOf(danger), Bumps::stop);
}

}  // namespace Orvanta
