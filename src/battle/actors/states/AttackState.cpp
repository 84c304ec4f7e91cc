/*
 * Runs an entity's attack as a series of segments, each cast as a skill object. `OnEnter` finds
 * the skill and casts a segment; `OnExecute` then watches the object until it ends. An auto combo
 * goes on to its next segment by itself, while other skills cast one segment per entry and wait a
 * while for the next. `m_phase` and `m_isActive` decide what a frame does, and `m_segmentIdx`
 * remembers how far the combo has come. `finish` closes the attack, by a fall when in the air and
 * by standing by otherwise.
 */
#include "battle/actors/states/AttackState.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/motion/EntityMotion.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/actors/states/shoving.h"
#include "battle/world/model/BaseWorld.h"
#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "core/base/Chances.h"
#include "core/base/FindRecord.h"

namespace Orvanta {

AttackState::AttackState(EntityObject& entity, const std::string& skillId, EntityObject* target)
    : EntityObjectState(entity, {.grants = kDie | kFloatUp, .keeps = kWalks | kFalls}),
      m_skillId(skillId),
      m_target(target) {}

AttackState::~AttackState() = default;

bool AttackState::isAutoCombo() const {
    return m_compositeInfo && m_compositeInfo->autoCombo;
}

bool AttackState::isMovable() const {
    return m_compositeInfo && m_compositeInfo->isCanMove;
}

const SkillObjInfo* AttackState::getSegment() const {
    return m_compositeInfo ? findRecordAt(m_compositeInfo->skillObjs, getSegmentIdx()) : nullptr;
}

// A manual cast leaves the index above 0 and `finish` sets it back, so this holds only between the
// first cast and the end of the combo.
bool AttackState::isContinuedBy(const std::string& skillId) const {
    const SkillCompositeInfo* next = findSkill(skillId);
    return next && !next->autoCombo && !isAutoCombo() && m_segmentIdx > 0;
}

// Asking has an effect: a movable skill stops its steering here even when the answer is no.
bool AttackState::canStandbyBehavior() {
    if (!isMovable()) return true;
    stopSteering();
    return m_phase == Phase::comboWait;
}

// Without an object nothing protects the attack. With one, the object decides, unless burst mode
// overrides it.
bool AttackState::canBeBreakBehavior() const {
    return !m_curSkillObj || m_curSkillObj->getCanBeBreak() || isInBurstMode(m_entity);
}

void AttackState::stopSteering() {
    setShouldUpdateMovePhysical(false);
    m_entity.setCurMoveVelocity({});
}

// In the air the fifth entry of the character's list replaces the requested skill. A list of four
// or fewer, or an unknown character, keeps the requested one.
const std::string& AttackState::chooseSkillId() const {
    constexpr std::size_t kAirAttack = 4;
    if (!m_entity.isInAir()) return m_skillId;
    const CharacterEntInfo* character =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(m_entity.getEntId());
    return character && character->SkillList.size() > kAirAttack ? character->SkillList[kAirAttack]
                                                                 : m_skillId;
}

void AttackState::OnEnter() {
    if (m_entity.isInAir()) m_entity.holdingAir();
    m_compositeInfo = findSkill(chooseSkillId());
    if (m_target) {
        m_entity.updateInAniArmaturePos(m_curSkillObj != nullptr);
        m_entity.setFaceDir(dirOf(m_target->getPositionX() - m_entity.getPositionX()));
    }
    shoveAside(m_entity);
    // Set before the cast, because a cast without a segment calls `finish`, which clears the flag
    // again.
    m_isActive = true;
    if (m_compositeInfo) castFirstSkill();
}

void AttackState::castFirstSkill() {
    if (isAutoCombo())
        m_segmentIdx = 0;
    else
        breakCurSkillObj(false);
    // Breaking the previous object may already have ended this state, and then nothing more may be
    // cast.
    if (isOver()) return;
    if (!getSegment()) return finish();
    castSkillAtCurrentIdx();
    sayBattleCry();
    if (isAutoCombo()) return;
    m_nextComboDelay = m_comboWaitTime = 0;
    // Points past the segment just cast: the first entry casts 0 and leaves 1, the next casts 1
    // and leaves 2.
    ++m_segmentIdx;
}

// Callers make sure that there is a segment; it is dereferenced here without a check. Phase, timer
// and target are all in place before `onStart` sets the object going.
void AttackState::castSkillAtCurrentIdx() {
    m_curSkillObj = SkillObject::createSkillObject(&m_entity, getSegment(), nullptr);
    m_isFreeObj = getSegment()->isFreeObj || m_curSkillObj->getObjInfo().isFreeObj;
    m_phase = Phase::running;
    m_cancelTime = 0;
    m_curSkillObj->setTargetEntity(m_target);
    m_curSkillObj->onStart(true);
}

void AttackState::castNextSkill() {
    ++m_segmentIdx;
    if (getSegment()) return castSkillAtCurrentIdx();
    // No segment is left. In the air the attack ends in a fall, even for an assisting entity; on
    // the ground such an entity dies instead of standing by.
    if (m_entity.isInAir()) return finish();
    if (m_entity.getCastSkillOnDieDone()) m_entity.setVisible(false);
    if (!m_entity.getIsAssistEnt()) return finish();
    clearCurSkillObj();
    m_entity.setIsDie(true);
    m_entity.runIdleAction(EntityIdleType::Fight, true);
}

void AttackState::sayBattleCry() {
    if (m_compositeInfo->skillTalkStrs.empty()) return;
    const std::string* cry =
        findRecordAt(m_compositeInfo->skillTalkStrs, ChooseProbability(m_compositeInfo->skillTalkProbs));
    // An empty text is a valid pick and means silence.
    if (cry && !cry->empty()) m_entity.talk(*cry);
}

// Only lets go of the object and does not break it. With `m_isActive` off, `OnExecute` does
// nothing until the next entry.
void AttackState::clearCurSkillObj() {
    m_segmentIdx = 0;
    m_isActive = false;
    m_curSkillObj = nullptr;
}

void AttackState::finish() {
    clearCurSkillObj();
    if (m_entity.isInAir()) {
        m_phase = Phase::falling;
        return fallOut();
    }
    // Set before `standBy`, as `canStandbyBehavior` agrees for a movable skill only in this phase.
    m_phase = Phase::comboWait;
    standBy();
}

void AttackState::fallOut() {
    m_isActive = false;
    m_entity.updateInAniArmaturePos(true);
    render().playAct(acts().jumpDown);
    setShouldUpdateFloatingPhysical(true);
}

void AttackState::OnExecute(float dt) {
    if (!m_isActive) return;
    // Comes before the object is looked at: an ended one may still be held while the combo waits,
    // and its end must not be handled twice.
    if (m_phase == Phase::comboWait) return waitForCombo(dt);
    if (m_curSkillObj && !m_curSkillObj->getIsObjEnd()) return runSegment(dt);
    const SkillObjInfo* segment = getSegment();
    if (!segment || !m_curSkillObj) return finish();
    if (isAutoCombo() && segment->isUpdateToAniPos && !segment->startAction.name.empty() &&
        !segment->isFreeObj)
        m_entity.updateInAniArmaturePos(true);
    _doObjEndLogic();
}

void AttackState::waitForCombo(float dt) {
    m_comboWaitTime += dt;
    // A delay of 0 finishes on the first frame. With 0.25 and frames of 0.1 seconds, the third
    // frame finishes.
    if (m_nextComboDelay == 0 || m_comboWaitTime > m_nextComboDelay) finish();
}

void AttackState::runSegment(float dt) {
    const float cancelDelay = m_curSkillObj->getObjInfo().segBeforeDelay;
    m_cancelTime += dt;
    // A delay of 0 means no cancel window. Otherwise it opens repeatedly, since opening restarts
    // the timer: with 0.25 and frames of 0.1, on every third frame while the segment runs.
    if (cancelDelay != 0 && m_cancelTime > cancelDelay) openCancelWindow();
    // Running by the held key may have ended this state.
    if (isOver()) return;
    _doPosLimitLogic();
    if (!m_curSkillObj->getObjInfo().isCanThrough) shoveAhead(m_entity);
}

void AttackState::openCancelWindow() {
    m_phase = Phase::cancelWindow;
    m_cancelTime = 0;
    const SkillObjInfo* segment = getSegment();
    const OperateKeyType key = m_entity.getCurOperKeyType();
    if (!segment || key == OperateKeyType::None) return;
    if (segment->isFreeObj) {
        runByHeldKey();
        return;
    }
    // Every key other than `Left` counts as right here; `None` has already returned.
    const LogicDir wanted = key == OperateKeyType::Left ? LogicDir::Left : LogicDir::Right;
    if (isAutoCombo() || wanted == m_entity.getCurFaceDir()) return;
    m_entity.updateInAniArmaturePos(true);
    m_entity.setFaceDir(wanted);
}

void AttackState::_doObjEndLogic() {
    const bool isInAir = m_entity.isInAir();
    // For an auto combo this lasts only until `castNextSkill` sets the phase back to running.
    if (!isInAir) m_phase = Phase::comboWait;
    if (isAutoCombo()) {
        if (isMovable()) stopSteering();
        return m_curSkillObj->getIsEndByBreak() ? finish() : castNextSkill();
    }
    m_nextComboDelay = m_curSkillObj->getObjInfo().segEndDelay;
    if (isInAir) return fallOut();
    // If the held key starts no run, the next frames count the combo delay in `waitForCombo`.
    runByHeldKey();
}

// The body, which the movement carries ahead, stays inside the limits.
void AttackState::_doPosLimitLogic() {
    if (!m_entity.isInAir() && render().getAnimation()->isPlaying() && !m_entity.getIsTrap())
        m_entity.updateInAttackGroundHeight();
    const std::optional<XLimits> limits = m_entity.motion().getLimits();
    if (!limits || m_entity.getCurWorld()->getIsRing()) return;
    const float x = m_entity.getMainBonePosX();
    // The main bone is measured, but the entity is moved by the excess. With a right limit of
    // 1000, a bone at 1030 and the entity at 980, the entity goes to 950.
    m_entity.setPositionX(m_entity.getPositionX() + (limits->clamp(x) - x), false);
}

void AttackState::breakCurSkillObj(bool force) {
    // A free object outlives its attack unless the break is forced.
    if (!force && m_isFreeObj) return;
    // What its end sets off may end this state.
    const RefPtr skill = m_curSkillObj;
    if (skill && !skill->getNeedDelete()) skill->breakSelf();
}

void AttackState::OnExit() {
    m_isActive = false;
    // Needs `m_curSkillObj`, so it comes before the pointer is cleared. A free object is spared
    // and only loses this state's reference.
    breakCurSkillObj(false);
    if (isMovable()) stopSteering();
    // An aid has come for this attack alone.
    if (m_entity.getIsAssistEnt()) m_entity.setIsDie(true);
    m_curSkillObj = nullptr;
    m_target = nullptr;
}

}  // namespace Orvanta
