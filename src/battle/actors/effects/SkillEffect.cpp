#include "battle/actors/effects/SkillEffect.h"

#include "config/tables/EffectTables.h"


namespace Orvanta {

SkillEffect* SkillEffect::createSkillEffectById(int) {
    return NOT_BUILT("SkillEffect::createSkillEffectById");
}

std::string SkillEffect::getDesc() const {
    return m_info->desc;
}

}  // namespace Orvanta
