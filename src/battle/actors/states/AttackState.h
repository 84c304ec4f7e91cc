#pragma once

#include "battle/actors/states/EntityObjectState.h"

namespace Orvanta {

class SkillObject;
struct SkillCompositeInfo;
struct SkillObjInfo;

// Performs one skill, segment by segment: all in a row for an auto-combo, one for each request otherwise.
class AttackState final : public EntityObjectState {
public:
    enum class Phase {
        running,
        // It ended in the air.
        falling,
        // The segment runs on, but a move or an attack may cut it short.
        cancelWindow,
        // The segment is over; the next request goes on with the combo.
        comboWait,
    };

    AttackState(EntityObject& entity, const std::string& skillId, EntityObject* target);
    ~AttackState() override;

    // Again for each further segment of a normal combo.
    void OnEnter() override;
    void OnExecute(float dt) override;
    // The question stops an attack that is being steered.
    bool canStandbyBehavior() override;
    bool canMoveBehavior() const override { return isOpen() || isMovable(); }
    bool canAttackBehavior() const override { return isOpen(); }
    bool canBeBreakBehavior() const override;

    Phase getPhase() const { return m_phase; }
    int getSegmentIdx() const { return static_cast<int>(m_segmentIdx); }
    // Null for an unknown skill.
    const SkillCompositeInfo* getCompositeInfo() const { return m_compositeInfo; }
    bool isAutoCombo() const;
    bool isSteerable() const { return isMovable() && m_phase != Phase::comboWait; }
    // Whether a request for this skill goes on with the running combo.
    bool isContinuedBy(const std::string& skillId) const;
    // Only force breaks a free object.
    void breakCurSkillObj(bool force);

private:
    void OnExit() override;
    bool isOpen() const { return m_phase == Phase::cancelWindow || m_phase == Phase::comboWait; }
    bool isMovable() const;
    // Null past the last one.
    const SkillObjInfo* getSegment() const;
    const std::string& chooseSkillId() const;
    void stopSteering();
    void castFirstSkill();
    void castNextSkill();
    void castSkillAtCurrentIdx();
    void sayBattleCry();
    void clearCurSkillObj();
    void finish();
    void fallOut();
    void waitForCombo(float dt);
    void runSegment(float dt);
    void openCancelWindow();
    void _doObjEndLogic();
    void _doPosLimitLogic();

    std::string m_skillId;
    RefPtr<EntityObject> m_target;
    const SkillCompositeInfo* m_compositeInfo = nullptr;
    RefPtr<SkillObject> m_curSkillObj;
    bool m_isFreeObj = false;
    // In a normal combo, that of the next segment.
    std::size_t m_segmentIdx = 0;
    Phase m_phase = Phase::running;
    bool m_isActive = false;
    float m_nextComboDelay = 0;
    float m_comboWaitTime = 0;
    float m_cancelTime = 0;
};

}  // namespace Orvanta
