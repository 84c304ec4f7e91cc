#pragma once

#include <string>

#include "battle/actors/LogicObject.h"

namespace engine {
class Armature;
}

namespace Orvanta {

class SkillEffect;

// A fighter in a battle.
class EntityObject : public LogicObject {
public:
    // The id of its character's or monster's record.
    const std::string& getEntId() const { return m_entId; }

    // The figure of its body.
    Armature* getMainRender() const { return m_mainRender; }

    // Casts the skill if the fighter can now.
    void tryAttackBehavior(const std::string& skillId, LogicObject* target);
    void attachAEffect(SkillEffect* effect);

private:
    std::string m_entId;
    Armature* m_mainRender = nullptr;
};

}  // namespace Orvanta
