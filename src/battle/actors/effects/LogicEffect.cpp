#include "battle/actors/effects/LogicEffect.h"

#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {
namespace {

using E = EntityObject;
using Type = LogicEffectType;

struct StatTarget {
    Type type;
    void (E::*change)(EntityProperty::Part, float);
    EntityProperty::Part part;
};

constexpr StatTarget kStats[] = {
    {Type::AttackAdd, &E::setAttackPropertyByType, EntityProperty::FinalAdd},
    {Type::AttackPercent, &E::setAttackPropertyByType, EntityProperty::Percent},
    {Type::DefenceAdd, &E::setDefencePropertyByType, EntityProperty::FinalAdd},
    {Type::DefencePercent, &E::setDefencePropertyByType, EntityProperty::Percent},
    {Type::HpAdd, &E::setHpPropertyByType, EntityProperty::FinalAdd},
    {Type::HpPercent, &E::setHpPropertyByType, EntityProperty::Percent},
    {Type::SpeedPercent, &E::setSpeedPropertyByType, EntityProperty::Percent},
};

struct NumberTarget {
    Type type;
    float (E::*get)() const;
    void (E::*set)(float);
};

const NumberTarget kNumbers[] = {
    {Type::HpRecoverValue, &E::getHpRecoverValue, &E::setHpRecoverValue},
    {Type::HpRecoverRatio, &E::getHpRecoverRatio, &E::setHpRecoverRatio},
    {Type::SkillCDDecValue, &E::getSkillCDDecValue, &E::setSkillCDDecValue},
    {Type::SkillCDRatio, &E::getSkillCDRatio, &E::setSkillCDRatio},
    {Type::BreakResist, &E::getBreakResistVal, &E::setBreakResistVal},
    {Type::BreakBackResist, &E::getBreakBackResistVal, &E::setBreakBackResistVal},
    {Type::BreakFlyResist, &E::getBreakFlyResistVal, &E::setBreakFlyResistVal},
    {Type::BreakFloatResist, &E::getBreakFloatResistVal, &E::setBreakFloatResistVal},
    {Type::BreakDownResist, &E::getBreakDownResistVal, &E::setBreakDownResistVal},
    {Type::Break, &E::getBreakVal, &E::setBreakVal},
    {Type::BreakBack, &E::getBreakBackVal, &E::setBreakBackVal},
    {Type::BreakFly, &E::getBreakFlyVal, &E::setBreakFlyVal},
    {Type::BreakFloat, &E::getBreakFloatVal, &E::setBreakFloatVal},
    {Type::BreakDown, &E::getBreakDownVal, &E::setBreakDownVal},
};

}  // namespace

void applyLogicEffect(EntityObject& entity, LogicEffectType type, float value) {
    for (const StatTarget& stat : kStats)
        if (stat.type == type) (entity.*stat.change)(stat.part, value);
    for (const NumberTarget& number : kNumbers)
        if (number.type == type) (entity.*number.set)((entity.*number.get)() + value);
}

}  // namespace Orvanta
