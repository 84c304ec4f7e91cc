#include "battle/actors/effects/RecoverBuff.h"

#include "battle/actors/effects/EffectVisuals.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/tables/EffectTables.h"

namespace Orvanta {
namespace {

enum Heal { fixedOverTime = 1, shareOverTime = 2, fixed = 3, share = 4, shareOfBase = 5 };

}  // namespace

void RecoverBuff::_onAttach(EntityObject& entity) {
    // The crosses rise from the feet.
    visuals().look.offset.y = -entity.getCollisionHeight();
    const EffectProperty* recover = findParam("recover");
    if (!recover) return;
    const float value = recover->value, shareOfHp = static_cast<float>(entity.getMaxHp()) * value;
    if (recover->type == fixedOverTime) m_healPerTick = value;
    if (recover->type == shareOverTime) m_healPerTick = shareOfHp;
    if (recover->type == fixed) entity.recoverHp(value);
    if (recover->type == share) entity.recoverHp(shareOfHp);
    if (recover->type == shareOfBase && m_customBaseHp > 0) entity.recoverHp(m_customBaseHp * value);
}

void RecoverBuff::_update(float dt, EntityObject& entity) {
    const EffectProperty* interval = findParam("interval");
    if (m_healPerTick >= 0 && interval && m_clock.isDue(dt, interval->value)) entity.recoverHp(m_healPerTick);
}

void RecoverBuff::_addVisualEffect() {
    if (m_healPerTick < 0) return SkillEffect::_addVisualEffect();
    visuals().addAura(*getEntity(), "UI/buff/Buff_Health.plist", 0.2f);
}

}  // namespace Orvanta
