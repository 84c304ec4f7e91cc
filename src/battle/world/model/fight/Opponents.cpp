#include "battle/world/model/fight/Opponents.h"

#include "battle/actors/effects/EntityEffects.h"
#include "battle/actors/entity/EntityEntrance.h"
#include "battle/actors/entity/EntityMind.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/fight/EnemyGroups.h"
#include "battle/world/model/fight/SpawnPoints.h"

namespace Orvanta {
namespace {

// Longer than this nobody waits for what may never come.
constexpr float kPatience = 30;

bool isCharmed(const EntityObject& enemy, bool forEver) {
    return std::ranges::any_of(enemy.effects().getSkillEffects(), [forEver](const SkillEffect* effect) {
        return effect->getTypeName() == "CharmDebuff" && effect->getIsInfinite() == forEver;
    });
}

// Dead or alive. Who is charmed for a time comes back.
bool isOpponent(const EntityObject& enemy) {
    return !enemy.getIsTrap() && !enemy.getIsBystander() &&
           (enemy.getCurCampType() != CampType::Player || isCharmed(enemy, false));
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
    return m_quietSeconds > kPatience && !areLeft() && !m_spawnPoints.areAhead();
}

void Opponents::setMet(bool wereMet) {
    m_wereMet = wereMet;
    m_quietSeconds = 0;
}

bool Opponents::areAwaited() const {
    return m_groups.areAwaited() || DramaManager::getGlobalDramaManager()->isDramaPlaying() ||
           (m_quietSeconds < kPatience && isTimerAwaited());
}

// Of a script that may call somebody.
bool Opponents::isTimerAwaited() const {
    for (const EntitySet* camp : {&m_world.getSelfObjSet(), &m_world.getEnemyObjSet()})
        for (const EntityObject* entity : *camp)
            if (!entity->isDeadOrDying() && entity->mind().timers().areEnding()) return true;
    return false;
}

void Opponents::update(float dt) {
    bool isAnybodyAwake = false;
    for (const EntityObject* enemy : m_world.getEnemyObjSet()) {
        if (!isOpponent(*enemy) || enemy->isOutOfFight()) continue;
        m_wereMet = true;
        isAnybodyAwake = isAnybodyAwake || !enemy->getIsWaitingActivate();
    }
    m_quietSeconds = isAnybodyAwake ? 0 : m_quietSeconds + dt;
    if (m_quietSeconds > kPatience) wakeSleepers();
}

void Opponents::wakeSleepers() {
    m_world.forEachEnemy([](EntityObject& enemy) { enemy.entrance().callIn(); });
}

}  // namespace Orvanta
