#pragma once

#include <string>

#include "battle/actors/LogicObject.h"

namespace Orvanta {

class SkillEffect;

// A fighter in a battle.
class EntityObject : public LogicObject {
public:
    // The id of its character's or monster's record.
    const std::string& getEntId() const { return m_entId; }

    // Casts the skill if the fighter can now.
    void tryAttackBehavior(const std::string& skillId, LogicObject* target);
    void attachAEffect(SkillEffect* effect);

private:
    std::string m_entId;
};

}  // namespace Orvanta
