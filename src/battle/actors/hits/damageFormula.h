#pragma once

namespace Orvanta {

class EntityObject;
class SkillObject;

// All that one hit's damage is made of.
struct DamageTerms {
    // At least 1. The spread, from 0 to 1, varies it by a tenth to either side.
    int compute(float spread) const;

    int attack = 0;
    int skill = 0;
    int defence = 0;
    int skillValue = 0;
    float levelBonus = 0;
    float fixFactor = 1;
    float balanceFactor = 1;
    bool isCritical = false;
    float criticalFactor = 1;
    // It is the victim's.
    float criticalBonus = 0;
};

// An aid strikes with the player's stats.
DamageTerms damageTermsOf(const EntityObject& source, const SkillObject& skill, const EntityObject& victim,
                          bool isCritical);

// At least 1.
int getSkillLevelById(const EntityObject& entity, const std::string& skillId);

}  // namespace Orvanta
