#include "battle/actors/SkillEffect.h"

#include "config/tables/EffectTables.h"

namespace Orvanta {

SkillEffect* SkillEffect::createSkillEffectById(int) {
    return NOT_BUILT("SkillEffect::createSkillEffectById");
}

void SkillEffect::setIsFromItem(bool) {
    NOT_BUILT("SkillEffect::setIsFromItem");
}

std::string SkillEffect::getDesc() const {
    return m_info ? m_info->desc : "";
}

}  // namespace Orvanta
