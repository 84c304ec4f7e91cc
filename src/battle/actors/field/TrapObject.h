#pragma once

#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {

// A device of a stage: opens and closes, casts its skill by timers, at a touch or at its death, and puts an
// effect on those of other camps who stand in it.
class TrapObject : public EntityObject {
public:
    // Null for an unknown armature.
    static TrapObject* create(const std::string& armatureName, const std::string& vehicleName);
    TrapObject();
    ~TrapObject() override;

    void setTrapInfo(const TrapInfo& info);
    void update(float dt) override;
    void dispose(bool keepInParent) override;
    void onBeTouch() override;
    void checkIsNeedCastSkillOnDie() override;

    // An open trap blocks the way.
    void open();
    void close();
    bool getIsOpen() const { return m_isOpen; }
    // Takes the state at once, without its movement.
    void setIsOpen(bool isOpen);
    // A disabled one stands still, its timers too.
    bool getIsEnable() const { return m_isEnable; }

    Rect getSkillEffectRange() const;
    void addSkillEffect(EntityObject* entity, SkillEffect* effect);
    void removeSkillEffect(EntityObject* entity);
    void clearAllSkillEffect();

private:
    void turnTo(bool isOpen, const std::string& act);
    void onTimer(int type);
    void updateEnding(float dt);
    void checkEntity(EntityObject& entity);
    void roll(float dt);

    TrapInfo m_trapInfo;
    std::map<EntityObject*, std::pair<RefPtr<EntityObject>, RefPtr<SkillEffect>>> m_attachedEffects;
    float m_touchCDLeft = 0;
    bool m_isEnable = true;
    bool m_isOpen = false;
};

}  // namespace Orvanta
