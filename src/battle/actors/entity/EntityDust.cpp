#include "battle/actors/entity/EntityDust.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/particles/ParticleSystem.h"

namespace Orvanta {
namespace {

constexpr float kDustZOrder = 390;
constexpr float kPuffSeconds = 0.3f;

void rest(ParticleSystem* dust) {
    if (!dust) return;
    dust->setVisible(false);
    dust->stop();
    dust->pause();
}

void raise(ParticleSystem* dust) {
    if (!dust) return;
    dust->setVisible(true);
    dust->restart();
    dust->resume();
}

ParticleSystem* addDust(Node& parent, const std::string& file) {
    ParticleSystem* dust = ParticleSystem::create("UI/FightUI/Particle/" + file);
    dust->setPositionType(ParticleSystem::PositionType::relative);
    dust->setGlobalZOrder(kDustZOrder);
    parent.addChild(dust);
    rest(dust);
    return dust;
}

void puff(ParticleSystem* dust, const Vec2& position) {
    if (!dust) return;
    dust->setPosition(position);
    dust->setDuration(kPuffSeconds);
    raise(dust);
}

}  // namespace

EntityDust::EntityDust(EntityObject& entity) : m_entity(entity) {}

EntityDust::~EntityDust() = default;

void EntityDust::init() {
    if (!GameFrame::s_pCurFrame) return;
    remove();
    m_moveEffect = addDust(m_entity, "rushPar.plist");
    m_moveEffect->setName("movePar");
    const GameWorldRender* render = worldRenderOf(m_entity);
    Node* road = render ? render->getLayer(kRoadLayer) : nullptr;
    if (!road) return;
    m_onFeetEffectLeft = addDust(*road, "jumpParL.plist");
    m_onFeetEffectRight = addDust(*road, "jumpParR.plist");
}

void EntityDust::remove() {
    for (RefPtr<ParticleSystem>* dust : {&m_moveEffect, &m_onFeetEffectLeft, &m_onFeetEffectRight}) {
        if (*dust) (*dust)->removeFromParent();
        *dust = nullptr;
    }
}

void EntityDust::startMoveEffect() {
    if (m_moveEffect && !m_moveEffect->isVisible()) raise(m_moveEffect);
}

void EntityDust::stopMoveEffect() {
    rest(m_moveEffect);
}

void EntityDust::startOnFeetEffect() {
    puff(m_onFeetEffectLeft, m_entity.getStoredPosition() + Vec2(-10, -5));
    puff(m_onFeetEffectRight, m_entity.getStoredPosition() + Vec2(0, -5));
}

void EntityDust::stopOnFeetEffect() {
    rest(m_onFeetEffectLeft);
    rest(m_onFeetEffectRight);
}

void EntityDust::setTimeScale(float scale) {
    if (m_moveEffect) m_moveEffect->setUpdateTimeScale(scale);
}

}  // namespace Orvanta
