#pragma once

#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {

// Null when there is none.
const CharacterData* findOwnCharacter(int charInstanceId);

// The skills that a fighter knows, with their cool-downs.
class EntitySkills {
public:
    explicit EntitySkills(EntityObject& entity) : m_entity(entity) {}

    // Those without a record are left out.
    void setList(const std::vector<std::string>& skillIds, const CharacterData* character);
    const std::vector<std::string>& getList() const { return m_skillIds; }

    float getTimeLeft(const std::string& skillId) const;
    void setCoolDownTime(const std::string& skillId, float seconds);
    void startCoolDown(const std::string& skillId);
    void endAllCoolDowns();
    // Stretches the running ones, too.
    void changeCoolDownRatio(float delta);
    void updateCoolDowns(float dt);

    void castBurst();
    // Not started yet; null for an unknown or empty skill.
    SkillObject* createFirstObject(const std::string& skillId);
    // Its live objects end, and no other aims at it any more.
    void leaveWorld();

    // The skills that answer a hit or the death.
    void addSkillIDToOnDieListener(const std::string& skillId) { m_onDieSkillListeners.insert(skillId); }
    void removeSkillIDFromOnDieListener(const std::string& skillId) { m_onDieSkillListeners.erase(skillId); }
    void addSkillIDToOnBeHitListener(const std::string& skillId) { m_onBeHitSkillListeners.insert(skillId); }
    void removeSkillIDFromOnBeHitListener(const std::string& skillId) {
        m_onBeHitSkillListeners.erase(skillId);
    }
    void checkOnBeHitSkillListener();

private:
    EntityObject& m_entity;
    std::map<std::string, EntityObject::CDTimeDesc> m_skillCDTimes;
    // The keys of the above, which agents ask for at each decision.
    std::vector<std::string> m_skillIds;
    std::set<std::string> m_onDieSkillListeners;
    std::set<std::string> m_onBeHitSkillListeners;
};

}  // namespace Orvanta
