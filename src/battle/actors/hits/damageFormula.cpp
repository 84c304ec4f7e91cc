#include "battle/actors/hits/damageFormula.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/skills/EntitySkills.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/world/model/BaseWorld.h"
#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "record/types/OfflineOppEntData.h"

namespace Orvanta {
namespace {

// Takes half of the damage.
constexpr float kHalfDefence = 5000;

// Stats come from the server and from peers, and may be anything.
int truncated(float value) {
    constexpr float kMost = 2e9f;
    return std::isnan(value) ? 0 : static_cast<int>(std::clamp(value, -kMost, kMost));
}

float levelBonusOf(const EntityObject& source, const std::string& skillId) {
    const SkillCompositeInfo* skill = findSkill(skillId);
    if (!skill || skill->skillPerLevAdd == 0) return 0;
    const int level = getSkillLevelById(source, skillId);
    return static_cast<float>(skill->skillPerLevAdd) * static_cast<float>(level) *
           ConfigDataManager::getInstance()->getSkillAdvancePerAddRatio(skillId, level);
}

}  // namespace

int DamageTerms::compute(float spread) const {
    const auto real = [](int value) { return static_cast<float>(value); };
    const int raw =
        truncated(real(skillValue) + (real(attack) * fixFactor + (levelBonus + real(skill)) * balanceFactor));
    const float reduction = 1 - real(defence) / (real(defence) + kHalfDefence);
    int damage = truncated(real(raw) * reduction * (spread * 0.20000005f + 0.9f));
    if (isCritical) damage = truncated((criticalBonus + 1) * (real(damage) * criticalFactor));
    return std::max(damage, 1);
}

DamageTerms damageTermsOf(const EntityObject& source, const SkillObject& skill, const EntityObject& victim,
                          bool isCritical) {
    const BaseWorld* world = source.getIsAssistEnt() ? worldOf(victim) : nullptr;
    const EntityObject& striker = world && world->getPlayer() ? *world->getPlayer() : source;
    return {.attack = truncated(striker.getAttackProperty().getProperty()),
            .skill = truncated(striker.getSkillProperty().getProperty()),
            .defence = truncated(victim.getDefenceProperty().getProperty()),
            .skillValue = skill.getAttackValue(),
            .levelBonus = levelBonusOf(source, skill.getCompositeInfoId()),
            .fixFactor = skill.getSkillFixFactor(),
            .balanceFactor = skill.getSkillBalanceFactor(),
            .isCritical = isCritical,
            .criticalFactor = skill.getRealCriticalFactor(),
            .criticalBonus = victim.getCriticalProperty().getProperty()};
}

int getSkillLevelById(const EntityObject& entity, const std::string& skillId) {
    const CharacterData* character = nullptr;
    if (entity.getCharInstanceId() != -1)
        character = findOwnCharacter(entity.getCharInstanceId());
    else if (const OfflineOppEntData* opponent = entity.getOfflineEntData())
        character = &opponent->charData;
    return character ? std::max(character->getSkillLevelById(skillId), 1) : 1;
}

}  // namespace Orvanta
