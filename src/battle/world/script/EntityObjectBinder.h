#pragma once

#include "battle/world/script/ScriptBinder.h"

namespace Orvanta {

class EntityObject;

// An entity as scripts see it.
class EntityObjectBinder final : public ScriptBinder {
public:
    static constexpr const char* kClassName = "EntityObject";

    explicit EntityObjectBinder(EntityObject* entity) : m_entity(entity) {}
    EntityObject* getObject() const { return m_entity; }

    void attack(const std::string& skill);
    void talk(const std::string& text);
    void setToDie();
    int getMaxHP();
    void dropItem(const std::string& item);
    void playAnimation(const std::string& name, bool loop);
    void playAnimationAndThenLoop(const std::string& first, const std::string& loop);
    void changeEmotion(const std::string& leftEye, const std::string& rightEye, const std::string& mouth);
    void restoreEmotion();
    void setSkillNameList(const std::string& list);
    void setNewAI(const std::string& type);
    void addTimer(int timerId, float interval, int count, float delay);
    void removeTimer(int timerId);

private:
    EntityObject* m_entity;
};

}  // namespace Orvanta
