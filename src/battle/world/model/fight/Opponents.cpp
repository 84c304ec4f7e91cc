#include "battle/world/model/fight/Opponents.h"

#include "battle/actors/ai/AITargets.h"
#include "battle/actors/effects/EntityEffects.h"
#include "battle/actors/entity/EntityEntrance.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/fight/EnemyGroups.h"

namespace Orvanta {
namespace {

// Longer than this nobody waits for what may never come. The last of it passes at the end of the road.
constexpr float kPatience = 30;
constexpr float kLastLook = 3;
constexpr float kLastSteps = 50;

bool isCharmed(const EntityObject& enemy, bool forEver) {
    return std::ranges::any_of(enemy.effects().getSkillEffects(), [forEver](const SkillEffect* effect) {
        return effect->getTypeName() == "CharmDebuff" && effect->getIsInfinite() == forEver;
    });
}

// Dead or alive. Who is charmed for a time comes back.
bool isOpponent(const EntityObject& enemy) {
    return !enemy.getIsTrap() && !enemy.getIsBystander() &&
           (enemy.getCurCampType() == CampType::Enemy || isCharmed(enemy, false));
}

}  // namespace

bool Opponents::isWonOver(const EntityObject& enemy) {
    return enemy.getCurCampType() == CampType::Player && isCharmed(enemy, true) && !isCharmed(enemy, false);
}

bool Opponents::areHere() const {
    return m_world.hasQueuedEntities() ||
           std::ranges::any_of(m_world.getEnemyObjSet(), [](const EntityObject* enemy) {
               return isOpponent(*enemy) && !enemy->isOutOfFight();
           });
}

bool Opponents::areStanding() const {
    return m_world.hasQueuedEntities() || areAwaited() ||
           std::ranges::any_of(m_world.getEnemyObjSet(), [](const EntityObject* enemy) {
               return isOpponent(*enemy) && !enemy->isDeadOrDying();
           });
}

bool Opponents::areOfGroupAwaited(const std::string& groupId) const {
    return m_world.hasQueuedEntities() || m_groups.isAwaited(groupId);
}

bool Opponents::haveStayedAway() const {
    return m_quietSeconds > kPatience && !areLeft();
}

void Opponents::setMet(bool wereMet) {
    m_wereMet = wereMet;
    m_wasAtTheEnd = false;
    m_quietSeconds = m_vainSeconds = 0;
}

bool Opponents::areAwaited() const {
    return m_groups.areAwaited() || DramaManager::getGlobalDramaManager()->isDramaPlaying();
}

// A ring ends where it began.
bool Opponents::isPlayerAtTheEnd() const {
    const auto end = static_cast<float>(m_world.getWorldMaxLogicPos() - m_world.getRoadEdgeOffsetX());
    const EntityObject* player = m_world.getPlayer();
    return player && m_world.placeOf(player->getPositionX()) > end - kLastSteps;
}

void Opponents::update(float dt) {
    bool isAnybodyAwake = false;
    for (const EntityObject* enemy : m_world.getEnemyObjSet()) {
        if (!isOpponent(*enemy) || enemy->isOutOfFight()) continue;
        m_wereMet = true;
        isAnybodyAwake = isAnybodyAwake || !enemy->getIsWaitingActivate();
    }
    m_quietSeconds = isAnybodyAwake ? 0 : m_quietSeconds + dt;
    m_wasAtTheEnd = m_wasAtTheEnd || isPlayerAtTheEnd();
    // Further on some may wait for the player, or be called when he comes.
    if (!m_wasAtTheEnd && !m_world.getIsMapLimitState())
        m_quietSeconds = std::min(m_quietSeconds, kPatience - kLastLook);
    if (m_quietSeconds > kPatience) wakeSleepers();
    wakeAim(dt);
}

// The automatic fight strikes at a sleeper in sight for as long as he sleeps, and goes no further.
void Opponents::wakeAim(float dt) {
    EntityObject* player = m_world.getPlayer();
    if (!player || !player->getAI() || !player->isInAttackState()) return;
    m_vainSeconds = player->getCurComboNum() > 0 ? 0 : m_vainSeconds + dt;
    EntityObject* aim = m_vainSeconds > kPatience ? getNearestTarget(player) : nullptr;
    if (aim) aim->entrance().callIn();
}

void Opponents::wakeSleepers() {
    m_world.forEachEnemy([](EntityObject& enemy) { enemy.entrance().callIn(); });
}

}  // namespace Orvanta
