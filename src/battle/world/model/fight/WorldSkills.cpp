#include "battle/world/model/fight/WorldSkills.h"

#include "battle/actors/skills/SkillObject.h"

namespace Orvanta {

WorldSkills::WorldSkills() = default;
WorldSkills::~WorldSkills() = default;

void WorldSkills::add(SkillObject* skill) {
    m_newSkillObjects.pushBack(skill);
}

void WorldSkills::_updateSkills(float dt) {
    m_skillObjects.pushBack(m_newSkillObjects);
    m_newSkillObjects.clear();
    for (const auto& skill : RefVector(m_skillObjects)) {
        if (!skill->getNeedDelete()) continue;
        skill->dispose(false);
        m_skillObjects.eraseObject(skill);
    }
    for (const auto& skill : RefVector(m_skillObjects)) skill->update(dt);
}

void WorldSkills::breakAll() {
    for (const auto& skill : RefVector(m_skillObjects)) skill->breakSelf();
}

void WorldSkills::disposeAll() {
    for (RefVector<SkillObject>* list : {&m_skillObjects, &m_newSkillObjects})
        for (const auto& skill : std::exchange(*list, {})) skill->dispose(false);
}

}  // namespace Orvanta
