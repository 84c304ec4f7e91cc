#include "battle/world/model/TeamEffects.h"

#include "battle/actors/effects/EntityEffects.h"
#include "battle/actors/effects/SkillEffect.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/field/FZObject.h"

namespace Orvanta {
namespace {

void detach(SkillEffect& effect) {
    if (EntityObject* member = effect.getEntity()) member->effects().detachAtOnce(&effect);
}

}  // namespace

TeamEffects::TeamEffects() = default;
TeamEffects::~TeamEffects() = default;

void TeamEffects::attachSign(const FZObject& sign, EntityObject& member) {
    SkillEffect* effect = sign.getSkillEffect();
    if (!effect || sign.getIsDying()) return;
    if (effect->getEntity()) effect = SkillEffect::createSkillEffectById(sign.getBuffId());
    effect->setIsFromFZ(true);
    effect->setExistTime(-1);
    member.attachAEffect(effect);
    m_effectsBySign.emplace(sign.getName(), effect);
}

void TeamEffects::detachSign(const FZObject& sign) {
    while (const auto entry = m_effectsBySign.extract(sign.getName())) detach(*entry.mapped());
}

void TeamEffects::addWorldEffect(const std::string& key, int effectId, EntityObject& member) {
    SkillEffect* effect = SkillEffect::createSkillEffectById(effectId);
    if (!effect) return;
    effect->setIsFromItem(true);
    member.attachAEffect(effect);
    m_worldEffects[key] = {member.getName(), effect};
}

void TeamEffects::removeWorldEffect(const std::string& key) {
    if (const auto entry = m_worldEffects.extract(key)) detach(*entry.mapped().effect);
}

void TeamEffects::attachWorldEffects(EntityObject& member) {
    for (const auto& [key, entry] : m_worldEffects)
        if (entry.member == member.getName() && !entry.effect->getEntity() && !entry.effect->getIsEnd())
            member.attachAEffect(entry.effect);
}

void TeamEffects::detachAll() {
    for (const auto& [sign, effect] : std::exchange(m_effectsBySign, {})) detach(*effect);
    for (const auto& [key, entry] : m_worldEffects) detach(*entry.effect);
}

}  // namespace Orvanta
