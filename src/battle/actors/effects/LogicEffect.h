#pragma once

#include <string>

namespace Orvanta {

class EntityObject;

// Tables give these by number. Those from 20 on, but for the speed, are the generator's own.
enum class LogicEffectType : int {
    AttackAdd = 0,
    AttackPercent = 1,
    DefenceAdd = 2,
    DefencePercent = 3,
    HpAdd = 4,
    HpPercent = 5,
    HpRecoverValue = 6,
    HpRecoverRatio = 7,
    SkillCDDecValue = 8,
    SkillCDRatio = 9,
    BreakResist = 10,
    BreakBackResist = 11,
    BreakFlyResist = 12,
    BreakFloatResist = 13,
    BreakDownResist = 14,
    Break = 15,
    BreakBack = 16,
    BreakFly = 17,
    BreakFloat = 18,
    BreakDown = 19,
    SpeedPercent = 26,
    ExpRatio = 27,
    GoldRatio = 28,
};

struct LogicEffectParam {
    float value = 0;
    std::string key;
};

// One effect that was applied.
struct LogicEffectDesc {
    LogicEffectType type;
    LogicEffectParam param;
};

// Adds to the entity's number of that type; the negated value takes it back.
void applyLogicEffect(EntityObject& entity, LogicEffectType type, float value);

}  // namespace Orvanta
