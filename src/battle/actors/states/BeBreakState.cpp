/*
 * Plays out the blow that broke the fighter along one of three ways chosen on entry: a pose held
 * for the blow's time, a slide along the ground, or a throw into the air. The held pose ends by a
 * clock in the per-frame call, the slide when its tagged action is found to be gone. The steps
 * that follow a movement are bound to this state, so none of them runs once another state has
 * taken over.
 */
#include "battle/actors/states/BeBreakState.h"

#include "battle/actors/entity/EntityObject.h"
#include "engine/actions/Action.h"
#include "engine/actions/Actions.h"

namespace Orvanta {
namespace {

constexpr int kSlideTag = 1011;

}  // namespace

BeBreakState::BeBreakState(EntityObject& entity, const Blow& blow, HitEffectType type)
    : EntityObjectState(entity, {.grants = kStandBy | kDie | kFloatUp | kBeBreak, .keeps = kBroken}),
      m_blow(blow),
      m_hitEffectType(type) {
    setIsInBreaking(true);
}

void BeBreakState::OnEnter() {
    m_entity.setAdditionColor({255, 100, 100});
    if (m_hitEffectType == HitEffectType::KnockFly || m_entity.isInAir()) return _doAirBreakLogic();
    m_hitEffectType == HitEffectType::KnockBack ? knockBack() : _doBreakLogic();
}

void BeBreakState::OnExecute(float dt) {
    // Also when a push has stopped the fighter's actions.
    if (m_isSliding && !m_entity.getActionByTag(kSlideTag)) return endSlide();
    if (!m_isStaggering) return;
    m_staggerTime += dt;
    if (m_staggerTime > m_blow.inBreakTime) recover();
}

void BeBreakState::_doBreakLogic() {
    render().playAct(acts().beBreak);
    render().gotoAndPause(acts().breakFrameIdx);
    m_isStaggering = true;
}

void BeBreakState::recover() {
    m_isStaggering = false;
    // A dying fighter gets no way back to standing; with the clock already off, it stays in the
    // held pose.
    if (m_entity.getIsDying()) return;
    render().playAct(acts().beBreak);
    render().gotoAndPlay(acts().breakFrameIdx);
    render().onActEnd(acts().beBreak, whileCurrent([this] { m_entity.isInAir() ? fall() : standBy(); }));
}

void BeBreakState::knockBack() {
    // The push leads away from the source: with the source at 300 and the fighter at 200, away is
    // -1. On equal positions it is 1.
    const float away = m_blow.sourceX > m_entity.getPositionX() ? -1 : 1;
    const EntityActionInfo& names = acts();
    m_slideActs = away == signOf(m_entity.getCurFaceDir())
                      ? SlideActs{names.backFrontStart, names.backFronting, names.backFrontEnd}
                      : SlideActs{names.backStart, names.backing, names.backEnd};
    playThen(m_slideActs.start, [this, away] { slide(m_blow.distance * away); });
}

void BeBreakState::slide(float distance) {
    render().playAct(m_slideActs.loop);
    const float speed = 2 * m_entity.getMoveSpd();
    // Without speed the time below would be a division by zero, so the slide is skipped and its
    // end played. Otherwise a distance of 200 at a move speed of 100 takes 200 / 200 = 1 second.
    if (speed <= 0) return endSlide();
    m_entity.runAction(actions::moveBy(std::fabs(distance) / speed, {distance, 0}))->setTag(kSlideTag);
    m_isSliding = true;
}

void BeBreakState::endSlide() {
    m_isSliding = false;
    playThen(m_slideActs.end, [this] { standBy(); });
}

void BeBreakState::_doAirBreakLogic() {
    // Any other blow keeps who is in the air up there.
    if (m_hitEffectType != HitEffectType::KnockFly) {
        m_blow.height = m_blow.sourceHeight / 2;
        m_blow.speedX = 0;
    }
    m_blow.throwUp(m_entity);
    // If the throw has already put another state in place, this one is over and must not ask for a
    // further change.
    if (!isOver()) m_entity.isInAir() ? fall() : standBy();
}

void BeBreakState::OnExit() {
    m_entity.stopActionByTag(kSlideTag);
}

}  // namespace Orvanta
