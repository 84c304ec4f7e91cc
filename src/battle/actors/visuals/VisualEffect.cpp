/*
 * Times an effect and drives its render: update() waits out the delay, shows it, and ends it when
 * its time is up. An ended effect stays ended, and the destructor ends one that still runs.
 */
#include "battle/actors/visuals/VisualEffect.h"

#include "battle/actors/visuals/VisualEffectRender.h"

namespace Orvanta {

VisualEffect::VisualEffect(const VisualEffectPosDesc& posDesc, std::unique_ptr<VisualEffectRender> render)
    : m_posDesc(posDesc), m_render(std::move(render)) {}

VisualEffect::~VisualEffect() {
    end();
}

void VisualEffect::update(float dt) {
    if (m_isPaused || m_isEnd) return;
    if (!m_isShown && (m_delayTimer += dt) > m_posDesc.DelayTime) showEffect();
    // An ExistTime below -0.5, such as -1, sets no limit, so the effect stays until end() is
    // called.
    const bool hasExistTime = m_posDesc.ExistTime >= -0.5f;
    if (m_isShown && hasExistTime && (m_existTimer += dt) > m_posDesc.ExistTime) return end();
    // Runs during the delay too, before anything is shown.
    _update(dt);
    if (m_isShown) m_render->update();
}

void VisualEffect::pause() {
    if (!m_isEnd && !std::exchange(m_isPaused, true)) m_render->pause();
}

void VisualEffect::resume() {
    if (std::exchange(m_isPaused, false)) m_render->resume();
}

void VisualEffect::showEffect() {
    m_isShown = true;
    m_existTimer = 0;
    m_render->showEffect();
}

void VisualEffect::end() {
    // Makes a second call harmless, such as the destructor's after the time ran out.
    if (std::exchange(m_isEnd, true)) return;
    m_isShown = false;
    m_render->removeFromParent();
}

void VisualEffect::setPosition(const Vec2& position) {
    m_render->setPosition(position);
}

void VisualEffect::setGlobalZOrder(float order) {
    m_render->setGlobalZOrder(order);
}

}  // namespace Orvanta
