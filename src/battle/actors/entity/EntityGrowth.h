#pragma once

namespace Orvanta {

class EntityObject;

// Each of these notes beside the entity's four main stats what one source of growth adds, and then sets
// its maximum hit points anew.
namespace EntityGrowth {

struct Stats {
    Stats& operator+=(const Stats& other);

    float attack = 0;
    float defence = 0;
    float hp = 0;
    float skill = 0;
};

Stats statsOf(int attack, int defence, int hp, int skill);

// With the bonuses of the sets that the entity's character wears.
void refreshEquipBaseData(EntityObject& entity, const Stats& flat);
void refreshPolicyBaseData(EntityObject& entity, const Stats& flat);
void refreshPolicyColorLineData(EntityObject& entity, const Stats& shares);
void refreshPolicySetEffData(EntityObject& entity);
void refreshTalentData(EntityObject& entity);
void refreshStarLevelData(EntityObject& entity, const Stats& flat);
void refreshAidData(EntityObject& entity);
void refreshHaveEntData(EntityObject& entity);
void refreshDhammaData(EntityObject& entity);

}  // namespace EntityGrowth

}  // namespace Orvanta
