#include "battle/actors/hits/EntityHealth.h"

#include "battle/actors/drops/EntityLoot.h"
#include "battle/actors/entity/EntityEntrance.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/hits/EntityHpStrips.h"
#include "battle/actors/hits/SuperArmor.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/actors/states/EntityBehaviors.h"
#include "battle/actors/states/OnGroundState.h"
#include "battle/world/scene/GameFrame.h"
#include "core/audio/AudioManager.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

void addCapped(int& total, int amount) {
    total = static_cast<int>(std::min<std::int64_t>(std::int64_t{total} + amount, INT32_MAX));
}

}  // namespace

int EntityHealth::getFullHp() const {
    return wholeOf(m_entity.getHpProperty().getProperty());
}

void EntityHealth::setHp(float hp) {
    m_curHp = hp;
    m_doom = hp < 0 ? Doom::set : Doom::none;
}

void EntityHealth::updateDoom() {
    if (m_curHp > 0) m_doom = Doom::none;
    if (m_doom == Doom::none) return;
    // Who was struck in the air dies after its landing, which sees to that itself.
    if (m_doom == Doom::struck && (m_entity.isInAir() || m_entity.behaviors().getStateAs<OnGroundState>()))
        return;
    m_entity.tryDieBehavior();
}

void EntityHealth::recover(float hp) {
    if (m_curHp < 0) return;
    const float healed = std::min(hp, static_cast<float>(m_entity.getMaxHp()) - m_curHp);
    m_curHp += healed;
    m_entity._showDamageValue(-wholeOf(healed), false, true,
                              {m_entity.getPositionX(), 0.6f * m_entity.getHitBox().size.height});
    m_entity._showHpStrip(getWholeHp(), getFullHp(), true);
}

bool EntityHealth::admitHit() {
    const GameFrame* frame = GameFrame::s_pCurFrame;
    if (m_entity.getCastSkillOnDieDone() || (frame && frame->getIsPreEnd())) return false;
    return m_entity.entrance().admitBlow();
}

std::optional<EntityHealth::Hit> EntityHealth::showHit(SkillObject& skill, const Vec2& hitPos,
                                                       const Vec2& hitDir) {
    const RefPtr source = skill.getSourceEntityObject();
    if (!source || !admitHit()) return std::nullopt;
    StageGlobalInfoManager* session = findStageSession();
    if (session && m_entity.getIsPlayer() && source->getIsTrap()) ++session->m_trapHitsTaken;

    const bool isCritical =
        source->getHitRateProperty().getProperty() + skill.getRealCriticalRatio() > drawUnit();
    const int damage = m_entity._getRealDamage(source, &skill, isCritical);
    tally(*source, damage);
    source->onHitSuccess(&m_entity, damage, &skill);
    m_entity._showDamageValue(damage, isCritical, false, hitPos);
    m_entity._showHitEffect(hitPos, hitDir, isCritical, skill.getHitVisualType());
    m_entity._genSpChipOnBeHit(source, hitPos);
    m_entity.loot().dropOnHit(damage);
    if (skill.getHitEntitySound().empty())
        AudioManager::getInstance()->playMoveableHitEffect(isCritical, m_entity.getPositionX());
    return Hit{source, trim(isInDemoStage() ? 0 : damage), hitPos};
}

void EntityHealth::tally(const EntityObject& source, int damage) const {
    if (!GameFrame::s_pCurFrame) return;
    DamageTally& tally = GameFrame::s_pCurFrame->getDamageTally();
    const std::string& host =
        source.getIsAssistEnt() ? GameRecord::getInstance()->getPlayerName() : source.getHostName();
    if (!host.empty()) addCapped(tally.dealtByHostName[host], damage);
    addCapped(tally.takenByEntityName[m_entity.getName()], damage);
}

std::optional<float> EntityHealth::floorAbove(float hp) const {
    const float ofMap = m_entity.getMapAiParam().minLimitHp;
    if (ofMap != 0 && hp < ofMap) return ofMap;
    if (!m_minLimitHpRatio) return std::nullopt;
    const float own = static_cast<float>(m_entity.getMaxHp()) * *m_minLimitHpRatio;
    return hp < own ? std::optional(own) : std::nullopt;
}

int EntityHealth::trim(int damage) const {
    const std::optional floor = floorAbove(std::trunc(m_curHp - static_cast<float>(damage)));
    return floor ? std::max(wholeOf(m_curHp - *floor), 0) : damage;
}

void EntityHealth::suffer(const Hit& hit) {
    const auto applied = static_cast<float>(hit.damage);
    m_entity.superArmor().countDamage(applied);
    lose(applied);
    if (m_curHp <= 0) {
        m_doom = Doom::struck;
        m_entity.checkIsNeedCastSkillOnDie();
        m_entity._genSpChipOnDie(hit.source, hit.position);
    }
    if (const float reflected = applied * m_entity.getDamageBouncePercent(); reflected > 0)
        hit.source->hurtByDamange(reflected, true);
    if (m_curHp <= 0 && !m_entity.isInAir()) m_entity.tryDieBehavior();
}

void EntityHealth::follow(float hp) {
    const int before = getWholeHp();
    m_curHp = hp;
    m_doom = hp <= 0 ? Doom::struck : Doom::none;
    m_entity.onHpChange(before, getWholeHp());
    m_entity.hpStrips().takeBossStrip(before);
    m_entity._showHpStrip(getWholeHp(), getFullHp(), getWholeHp() > before);
}

void EntityHealth::hurt(float damage) {
    lose(floorAbove(m_curHp - damage) ? 0 : damage);
    if (m_curHp <= 0) m_entity.checkIsNeedCastSkillOnDie();
}

void EntityHealth::lose(float damage) {
    const int before = getWholeHp();
    m_curHp -= damage;
    m_entity.onHpChange(before, getWholeHp());
    if (m_entity.getIsBoss() && currentMode().hasSharedBoss) {
        StageGlobalInfoManager& session = *findStageSession();
        int total = session.getCurPubBossDamage();
        addCapped(total, wholeOf(damage));
        session.setCurPubBossDamage(total);
    }
    m_entity.hpStrips().takeBossStrip(before);
    m_entity._showHpStrip(getWholeHp(), getFullHp(), false);
}

}  // namespace Orvanta
