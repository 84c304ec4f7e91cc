#pragma once

#include "engine/base/RefVector.h"

namespace Orvanta {

class SkillObject;

// The swings, shots and areas that live in a world.
class WorldSkills {
public:
    WorldSkills();
    ~WorldSkills();

    // It joins the live ones in the next update.
    void add(SkillObject* skill);
    void _updateSkills(float dt);
    void breakAll();
    void disposeAll();
    const RefVector<SkillObject>& getLive() const { return m_skillObjects; }
    const RefVector<SkillObject>& getNew() const { return m_newSkillObjects; }

private:
    RefVector<SkillObject> m_skillObjects;
    RefVector<SkillObject> m_newSkillObjects;
};

}  // namespace Orvanta
