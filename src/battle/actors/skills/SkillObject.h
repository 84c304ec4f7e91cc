#pragma once

#include "battle/actors/entity/EntityTypes.h"
#include "battle/actors/skills/SkillFlight.h"
#include "battle/actors/skills/SkillKinds.h"
#include "config/records/SkillRecords.h"

namespace Orvanta {

class EntityObject;

// One live piece of a skill: a swing, a shot, an area. It runs through its record's timeline, spawns children
// and hands its responds to what it hits. The world updates it and ends it with `dispose`.
class SkillObject : public Ref {
public:
    using HitEffectType = Orvanta::HitEffectType;

    // Null without a source or a record. `onStart` sets it going.
    static SkillObject* createSkillObject(EntityObject* source, const SkillObjInfo* info,
                                          SkillObject* parent);
    // One of these shared objects; null when there is none or its name is unknown.
    static const SkillObjInfo* getRandomSkillObj(const std::vector<std::string>& names);
    SkillObject();
    ~SkillObject() override;
    bool init(EntityObject* source, const SkillObjInfo* info, SkillObject* parent);

    void onStart(bool addToWorld);
    void update(float dt);
    void pause() { m_isPaused = true; }
    void resume() { m_isPaused = false; }
    // The caster was interrupted; the children end, too.
    void breakSelf();
    void setNeedDelete();
    // Without what an end sets off.
    void setNeedDeleteOnDestruct() { m_needDelete = true; }
    bool getNeedDelete() const { return m_needDelete; }
    void dispose(bool);

    // The timeline's marks.
    void onCastTrigger();
    void onMoveTrigger(float duration, float distance);
    void onObjEnd(bool byBreak);
    void onTimeEnd() { m_isTimeEnd = true; }
    void onHitGround();
    bool isInCastStage() const { return m_castStage == CastStage::cast; }
    bool getIsObjEnd() const { return m_isObjEnd; }
    bool getIsEndByBreak() const { return m_isEndByBreak; }
    // Seconds since the cast.
    float getDurationTime() const { return m_durationTime; }
    bool hasFlyEffectShow() const { return !m_isTimeEnd && !m_isHitEnd; }

    // The world's collision pass: `onHitEntity` for all that it admits and meets, then `onCheck`.
    bool isJoinCollision() const;
    bool isCollisionWithEntity(const EntityObject* entity) const;
    // Its width is negative when it is mirrored.
    Rect getHitBox() const;
    void onHitEntity(EntityObject* entity, float dt, const Vec2& hitPos, const Vec2& hitDir);
    void onCheck();
    void respondOnEntity(EntityObject* entity, const Vec2& hitPos, const Vec2& hitDir);

    const SkillObjInfo& getObjInfo() const { return m_objInfo; }
    const SkillKinds& getKinds() const { return m_kinds; }
    bool isPursuit() const { return m_objInfo.name == "pursuitSkill"; }
    bool isNearSkill() const { return m_kinds.check == SkillKinds::Check::near; }
    const std::string& getHitEntitySound() const { return m_objInfo.hitEntitySound; }
    HitVisualType getHitVisualType() const { return static_cast<HitVisualType>(m_objInfo.check.hitEffType); }
    // The last one; null without any.
    const Respond* getBreakRespond() const;

    // Null once the caster has left the world.
    EntityObject* getSourceEntityObject() const { return m_sourceEntityObject.get(); }
    void setSourceEntityObject(EntityObject* source);
    EntityObject* getTargetEntity() const { return m_targetEntity.get(); }
    void setTargetEntity(EntityObject* target);
    // The caster's scale at the cast, for visual effects.
    const Vec2& getSourceScale() const { return m_sourceScale; }
    const Vec2& getGrabScale() const { return m_grabScale; }

    const Vec2& getPosition() const { return m_flight.getPosition(); }
    float getPositionX() const { return getPosition().x; }
    float getPositionY() const { return getPosition().y; }
    void setPosition(float x, float y) { m_flight.setPosition({x, y}); }
    float getRotation() const { return m_flight.rotation; }
    void setRotation(float degrees) { m_flight.rotation = degrees; }
    const Vec2& getSpeed() const { return m_flight.speed; }
    // Ahead, whichever way it faces.
    void setSpeedX(float speed) { m_flight.speed.x = speed * signOf(m_direct); }
    void setSpeedY(float speed) { m_flight.speed.y = speed; }
    void setRotateSped(float speed) { m_flight.rotateSpeed = speed; }
    float getParentPosX() const { return m_flight.parentPos.x; }
    void setParentPosX(float x) { m_flight.parentPos.x = x; }
    float getParentPosY() const { return m_flight.parentPos.y; }
    void setParentPosY(float y) { m_flight.parentPos.y = y; }
    float getEntBaseX() const { return m_flight.entBase.x; }
    void setEntBaseX(float x) { m_flight.entBase.x = x; }
    float getEntBasePosY() const { return m_flight.entBase.y; }
    void setEntBasePosY(float y) { m_flight.entBase.y = y; }

    // -1 is endless.
    float getFlyTime() const { return m_flyTime; }
    void setFlyTime(float value) { m_flyTime = value; }
    float getSpdScale() const { return m_spdScale; }
    void setSpdScale(float value) { m_spdScale = value; }
    LogicDir getDirect() const { return m_direct; }
    void setDirect(LogicDir value) { m_direct = value; }
    int getSourceZOrder() const { return m_sourceZOrder; }
    void setSourceZOrder(int value) { m_sourceZOrder = value; }
    // The caster may be interrupted now.
    bool getCanBeBreak() const { return m_canBeBreak; }
    void setCanBeBreak(bool value) { m_canBeBreak = value; }
    // The skill that it belongs to.
    const std::string& getCompositeInfoId() const { return m_compositeInfoId; }
    void setCompositeInfoId(const std::string& value) { m_compositeInfoId = value; }

    // The damage of the respond that acts now.
    int getAttackValue() const { return m_attackValue; }
    void setAttackValue(int value) { m_attackValue = value; }
    int getAttackTypeValue() const { return m_attackTypeValue; }
    void setAttackTypeValue(int value) { m_attackTypeValue = value; }
    float getSkillFixFactor() const { return m_skillFixFactor; }
    void setSkillFixFactor(float value) { m_skillFixFactor = value; }
    float getSkillBalanceFactor() const { return m_skillBalanceFactor; }
    void setSkillBalanceFactor(float value) { m_skillBalanceFactor = value; }
    float getRealCriticalRatio() const { return m_realCriticalRatio; }
    void setRealCriticalRatio(float value) { m_realCriticalRatio = value; }
    float getRealCriticalFactor() const { return m_realCriticalFactor; }
    void setRealCriticalFactor(float value) { m_realCriticalFactor = value; }

private:
    enum class CastStage { windUp, cast, broken };

    struct Victim {
        RefPtr<EntityObject> entity;
        float nextHitTime;
    };

    void inherit(const SkillObject& parent);
    void checkIsNeedDelete();
    void updateObjTime(float dt);
    void updateMoveTriggers();
    void updateDurationTime(float dt);
    void updateDetectBreakTime(float dt);
    // Those of this trigger whose time lies before `time`, each once.
    void spawnChildren(std::string_view trigger, float time);
    bool admitHit(EntityObject& entity);

    SkillObjInfo m_objInfo;
    SkillKinds m_kinds;
    SkillFlight m_flight{*this};
    RefPtr<EntityObject> m_sourceEntityObject;
    RefPtr<EntityObject> m_targetEntity;
    RefVector<SkillObject> m_childObjs;
    std::vector<Victim> m_victims;
    Vec2 m_sourceScale{1, 1};
    Vec2 m_grabScale{1, 1};

    CastStage m_castStage = CastStage::cast;
    float m_objTime = 0;
    float m_durationTime = 0;
    float m_detectBreakTime = 0;
    std::size_t m_moveTriggerIdx = 0;
    bool m_isMoveTriggerArmed = true;
    bool m_isDurationStart = false;
    bool m_isObjEnd = false;
    bool m_isEndByBreak = false;
    bool m_isTimeEnd = false;
    bool m_isHitEnd = false;
    bool m_needDelete = false;
    bool m_isPaused = false;

    float m_flyTime = 0;
    float m_spdScale = 0;
    LogicDir m_direct = LogicDir::Right;
    int m_sourceZOrder = 0;
    bool m_canBeBreak = false;
    std::string m_compositeInfoId;
    int m_attackValue = 0;
    int m_attackTypeValue = -1;
    float m_skillFixFactor = 1;
    float m_skillBalanceFactor = 1;
    float m_realCriticalRatio = 0;
    float m_realCriticalFactor = 0;
};

}  // namespace Orvanta
