#include "battle/actors/hits/SuperArmor.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "core/audio/AudioManager.h"

namespace Orvanta {

void SuperArmor::countDamage(float damage) {
    if (m_entity.getMapAiParam().haveBati && !m_isInBati) m_batiDamage += damage;
}

void SuperArmor::update(float dt) {
    const EntityMapAIParam& rule = m_entity.getMapAiParam();
    if (!rule.haveBati) return;
    if (m_isInBati) {
        m_batiTime += dt;
        if (m_batiTime < rule.BatiDuration) return;
        m_isInBati = false;
        m_batiTime = 0;
        return;
    }
    const bool isHurtEnough = m_batiDamage / static_cast<float>(m_entity.getMaxHp()) >= rule.BatiPerHp;
    const bool isBrokenEnough = rule.BatiPerBeHitTimes >= 1 && m_batiHits > rule.BatiPerBeHitTimes;
    if (!isHurtEnough && !isBrokenEnough) return;
    m_isInBati = true;
    m_batiDamage = 0;
    m_batiHits = 0;
}

void SuperArmor::playBatiEff() {
    if (Node* flash = showFlash(m_entity, "eff_bati", "defence", 350)) {
        const EntArmature& render = *m_entity.getMainRender();
        const float height = m_entity.getHitBox().size.height;
        const float scale = height / flash->getBoundingBox().size.height;
        flash->setScale(scale > 1.5f ? 1.3f : scale);
        flash->setPosition(render.getMainBone() ? render.getMainBonePosition() : Vec2(0, height / 2));
    }
    m_entity.setAdditionColor({255, 255, 0});
    AudioManager::getInstance()->playSoundEffectOnce("batiHit", false);
}

}  // namespace Orvanta
