#include "battle/actors/entity/EntityObject.h"

#include "battle/actors/ai/IAIAgent.h"
#include "battle/actors/drops/EntityLoot.h"
#include "battle/actors/effects/EntityEffects.h"
#include "battle/actors/effects/LogicEffect.h"
#include "battle/actors/entity/EntityBody.h"
#include "battle/actors/entity/EntityDeath.h"
#include "battle/actors/entity/EntityDust.h"
#include "battle/actors/entity/EntityEntrance.h"
#include "battle/actors/entity/EntityGrowth.h"
#include "battle/actors/entity/EntityMind.h"
#include "battle/actors/entity/EntityShadow.h"
#include "battle/actors/entity/EntitySummons.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/entity/Vehicle.h"
#include "battle/actors/hits/ComboGauge.h"
#include "battle/actors/hits/EntityHealth.h"
#include "battle/actors/hits/EntityHpStrips.h"
#include "battle/actors/hits/SuperArmor.h"
#include "battle/actors/hits/breakRules.h"
#include "battle/actors/hits/damageFormula.h"
#include "battle/actors/hits/damageNumbers.h"
#include "battle/actors/hits/triggeredEffects.h"
#include "battle/actors/looks/EntityLook.h"
#include "battle/actors/motion/EntityMotion.h"
#include "battle/actors/overhead/EntityBubbles.h"
#include "battle/actors/overhead/EntityLabels.h"
#include "battle/actors/skills/EntitySkills.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/actors/states/AttackState.h"
#include "battle/actors/states/EntityBehaviors.h"
#include "battle/actors/states/MoveState.h"
#include "battle/actors/states/OnGroundState.h"
#include "battle/actors/states/StandByState.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/model/BaseWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "engine/base/StepTimer.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "record/GameRecord.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/PveDuelStageData.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr float kFullSp = 100;

using EntityGrowth::statsOf;

bool isDuelBoss(const EntityObject& entity) {
    if (entity.getIsPlayer() || !currentMode().keepsWounds) return false;
    const PveDuelStageData* duel = GameRecord::getInstance()->getCurLevPveDuelStageData();
    return duel && std::ranges::count(duel->bossDataList, entity.getEntId(), &PveDuelBossData::infoId) > 0;
}

}  // namespace

struct EntityObject::Parts {
    EntityObject& entity;
    EntityBehaviors behaviors{entity};
    EntityBody body{entity};
    EntityBubbles bubbles{entity};
    ComboGauge combo;
    EntityDeath death{entity};
    EntityDust dust{entity};
    EntityEffects effects{entity};
    EntityEntrance entrance{entity};
    EntityHealth health{entity};
    EntityHpStrips hpStrips{entity};
    EntityLabels labels{entity};
    EntityLook look{entity};
    EntityLoot loot{entity};
    EntityMind mind{entity};
    EntityMotion motion{entity};
    EntityShadow shadow{entity};
    EntitySkills skills{entity};
    EntitySummons summons{entity};
    SuperArmor superArmor{entity};
    std::unique_ptr<OfflineOppEntData> offlineEntData;
};

EntityObject* EntityObject::create(const std::string& armatureName, const std::string& vehicleName) {
    const StepTimer timer("===EntityObject::create=====");
    return createObject<EntityObject>(armatureName, vehicleName);
}

EntityObject::EntityObject() : m_parts(new Parts{*this}) {
    setIsCanbeCrashed(true);
    setIsEntObj(true);
}

EntityObject::~EntityObject() {
    // Its world may have gone before it.
    m_curWorld = nullptr;
    letGo();
    if (!m_mainRender) return;
    clearVisualEffectOnBody();
    clearAllBuffAndDebuff(false);
    // The body may live on in a window.
    m_mainRender->getAnimation()->setMovementHandler(nullptr);
}

bool EntityObject::init(const std::string& armatureName, const std::string& vehicleName) {
    const StepTimer timer("===EntityObject::create2=====");
    if (!createRenders(armatureName, vehicleName)) return false;
    m_sourceFile = armatureName;
    look().findFaceBones(m_riderRender ? *m_riderRender : *m_mainRender);
    m_mainRender->setMainBoneDiffY(m_mainRender->getMainBonePosition().y);
    shadow().build();
    addChild(m_mainRender);
    m_parts->labels.build();
    listenToTouches();
    return true;
}

bool EntityObject::createRenders(const std::string& armatureName, const std::string& vehicleName) {
    EntArmature* figure = EntArmature::create(armatureName);
    if (!figure || vehicleName.empty()) {
        m_mainRender = figure;
        return figure;
    }
    Vehicle* mount = Vehicle::create(vehicleName);
    if (!mount) return false;
    mount->addRider(figure);
    m_mainRender = mount;
    m_riderRender = figure;
    return true;
}

void EntityObject::listenToTouches() {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, Event*) {
        if (!getIsCanBeTouch() || !_checkIsContainWorldPoint(touch->getLocation())) return false;
        const RefPtr held(this);
        onBeTouch();
        if (const Callback touched = getTouchCallback()) touched();
        return false;
    };
    events().addListener(listener, this);
}

void EntityObject::dispose(bool keepInParent) {
    const RefPtr held(this);
    stopAllActions();
    letGo();
    leaveCollisions();
    _clearSkillsSendByIt();
    if (!keepInParent) removeFromParent();
}

void EntityObject::letGo() {
    behaviors().close();
    setAI(nullptr);
    entrance().abandon();
    summons().releaseChildren();
    setParentObj(nullptr);
    body().stopMoveSound();
    dust().remove();
    m_parts->bubbles.endAll();
}

void EntityObject::update(float dt) {
    if (m_timeScaleDuration > 0) {
        m_timeScaleDuration = std::max(m_timeScaleDuration - dt, 0.0f);
        if (m_timeScaleDuration == 0) setUpdateTimeScale(1);
    }
    dt *= getUpdateTimeScale();
    _updateLogic(dt);
    _updateRender(dt);
}

void EntityObject::_updateLogic(float dt) {
    if (m_isAssistEnt && isStoryPlaying()) {
        breakCurSkillObj(false);
        setIsDie(true);
    }
    if (getIsPaused()) return _updateWhenPause(dt);
    _updateCommon(dt);
    behaviors().execute(dt);
    health().updateDoom();
    if (isDeadOrDying()) return;

    mind().updateAgent(dt);
    effects().update(dt);
    if (m_isFirstActivate) summons().update(dt);
    superArmor().update(dt);
    mind().updateTimers(dt);
    if (m_isEndlessSp) m_curSp = std::max(m_curSp, kFullSp);
    if (!isStoryPlaying()) skills().updateCoolDowns(dt);
}

void EntityObject::_updateCommon(float dt) {
    if (!m_isFirstActivate) {
        m_isAISleep = true;
        entrance().wait(dt);
        return _updateMovePhysical(dt);
    }
    if (getIsAppearing()) return motion().updateFall(dt);
    updateMotion(dt);
    motion().updateDash(dt);
    m_activeTime += dt;
}

void EntityObject::_updateWhenPause(float dt) {
    if (!m_isFirstActivate) {
        entrance().wait(dt);
        _updateMovePhysical(dt);
    }
    if (getIsPhysicsWhenPaused()) updateMotion(dt);
}

void EntityObject::updateMotion(float dt) {
    _updateMovePhysical(dt);
    motion().updateRise(dt);
    motion().updateFall(dt);
}

void EntityObject::_updateRender(float dt) {
    body().update(dt);
    m_parts->labels.update();
    m_parts->bubbles.update();
    shadow().update();
    hpStrips().update();
    if (m_isPlayer) m_parts->combo.update(dt);
}

void EntityObject::pause() {
    setIsPaused(true);
    Node::pause();
}

void EntityObject::pause(bool standStill, bool physicsWhenPaused) {
    setIsPaused(true);
    setIsPhysicsWhenPaused(physicsWhenPaused);
    if (!standStill) return;
    if (!getIsAppearing() || !getIsActivatePreparing()) {
        updateInAniArmaturePos(true);
        if (!physicsWhenPaused) tryStandByBehavior(EntityIdleType::Fight);
    }
    if (m_isPlayer) setPositionY(m_curOnGroundHeight);
}

void EntityObject::resume() {
    setIsPaused(false);
    Node::resume();
    m_mainRender->resume();
}

void EntityObject::setUpdateTimeScale(float scale) {
    Node::setUpdateTimeScale(scale);
    m_mainRender->setUpdateTimeScale(scale);
    if (m_riderRender) m_riderRender->setUpdateTimeScale(scale);
    dust().setTimeScale(scale);
}

void EntityObject::setUpdateTimeScaleWithTime(float duration, float scale) {
    setUpdateTimeScale(scale);
    m_timeScaleDuration = duration;
}

void EntityObject::setOfflineEntData(const OfflineOppEntData* data) {
    m_parts->offlineEntData = data ? std::make_unique<OfflineOppEntData>(*data) : nullptr;
}

void EntityObject::setPositionX(float x, bool clamp) {
    const std::optional<XLimits> limits = clamp ? motion().getLimits() : std::nullopt;
    Node::setPositionX(limits ? limits->clamp(x) : x);
}

void EntityObject::setPositionXAutoFixY(float x) {
    m_curWorld ? setPosition(x, m_curWorld->getLandHeight(x)) : Node::setPositionX(x);
}

Vec2 EntityObject::getPosition() const {
    return isInAttackState() ? Vec2(getMainBonePosX(), getPositionY()) : getStoredPosition();
}

float EntityObject::getMainBonePosX() const {
    if (!m_mainRender || !getParent()) return getPositionX();
    return getPositionX() + m_mainRender->getMainBonePosition().x * getScaleX();
}

Vec2 EntityObject::getCenter() const {
    return getPosition() + Vec2(0, getCollisionHeight() / 2);
}

Vec2 EntityObject::getPositionOnAr(float rx, float ry, LogicDir dir) const {
    return {signOf(dir == LogicDir::None ? getCurFaceDir() : dir) * getCollisionWidth() * rx / 2,
            getCollisionHeight() * ry};
}

Vec2 EntityObject::getArRelationPosOnWorld(float rx, float ry, LogicDir dir) const {
    const BaseWorld* world = worldOf(*this);
    const Vec2 point = getPositionOnAr(rx, ry, dir);
    return getPosition() + Vec2(point.x * (world ? world->getRoleScale() : 1) * std::fabs(getScaleX()),
                                point.y * getScaleY() * 0.8f);
}

Vec2 EntityObject::getPositionOnMap(float rx, float ry) const {
    const Size size = getHitBox().size;
    const float side = signOf(getCurFaceDir()) * (m_mainRender->getScaleX() < 0 ? -1.0f : 1.0f);
    const Vec2 onScreen = m_mainRender->convertToWorldSpaceAR({size.width / 2 * rx * side, size.height * ry});
    return getParent() ? getParent()->convertToNodeSpace(onScreen) : onScreen;
}

bool EntityObject::IsPosXInBounds(float x) const {
    const std::optional<XLimits> limits = motion().getLimits();
    return limits && limits->isAtOrBeyond(x);
}

bool EntityObject::checkPosXIsOutLimitX() const {
    return m_curWorld && (IsPosXInBounds(getPositionX()) || m_curWorld->isWall(getPositionX()));
}

bool EntityObject::checkIsInScreen() const {
    const float x = screenXOf(*this);
    return x > 0 && x < screenSize().width;
}

bool EntityObject::checkIsInBoundary(LogicDir& outDir) const {
    const float share = screenXOf(*this) / screenSize().width;
    const bool isAtEdge =
        getCurFaceDir() == LogicDir::Left ? share > 0.75f && share < 1 : share > 0 && share < 0.25f;
    if (isAtEdge) outDir = oppositeOf(getCurFaceDir());
    return isAtEdge;
}

bool EntityObject::_checkIsContainWorldPoint(const Vec2& point) const {
    return m_mainRender->getBoundingBox().containsPoint(convertToNodeSpace(point));
}

void EntityObject::setFaceDir(LogicDir dir) {
    if (m_actionInfo.canChangeFaceDir) setInitFaceDir(dir);
}

void EntityObject::setInitFaceDir(LogicDir dir) {
    if (dir != LogicDir::Left && dir != LogicDir::Right) return;
    body().face(dir);
    hpStrips().face(dir);
}

void EntityObject::updateInAniArmaturePos(bool moveToBone) {
    if (!m_mainRender->getMainBone() || !getParent()) return;
    if (moveToBone && !isInStandByState()) motion().followMainBone();
    shadow().update();
    hpStrips().update();
}

void EntityObject::setCurOperKeyType(OperateKeyType key) {
    m_curOperKeyType = key;
    setCurMoveVelocity({});
}

bool EntityObject::isInMoveState() const {
    const AttackState* attack = behaviors().getStateAs<AttackState>();
    return attack ? attack->isSteerable() : behaviors().getStateAs<MoveState>() != nullptr;
}

bool EntityObject::isInAttackSegEndState() const {
    const AttackState* attack = behaviors().getStateAs<AttackState>();
    return attack && attack->getPhase() == AttackState::Phase::cancelWindow;
}

bool EntityObject::isInAttackPreEndState() const {
    const AttackState* attack = behaviors().getStateAs<AttackState>();
    return attack && attack->getPhase() == AttackState::Phase::comboWait;
}

const SkillCompositeInfo* EntityObject::getCurSkillCompositeInfo() const {
    const AttackState* attack = behaviors().getStateAs<AttackState>();
    return attack ? attack->getCompositeInfo() : nullptr;
}

int EntityObject::getCurSkillIdx() const {
    const AttackState* attack = behaviors().getStateAs<AttackState>();
    return attack ? attack->getSegmentIdx() : 0;
}

void EntityObject::breakCurSkillObj(bool force) {
    if (auto* attack = behaviors().getStateAs<AttackState>()) attack->breakCurSkillObj(force);
}

void EntityObject::standUpFromGround() {
    if (auto* onGround = behaviors().getStateAs<OnGroundState>()) onGround->standUpFromGround();
}

void EntityObject::tryDashBehavior() {
    if (m_isCanDash)
        behaviors().dash(m_actionInfo.dashDis, m_actionInfo.dashVelocityX * signOf(getCurFaceDir()));
}

void EntityObject::tryBeBreakBehavior(SkillObject* skill, HitEffectType type, const Vec2& hitPos) {
    if (skill) breakEntity(*this, *skill, type, hitPos);
}

void EntityObject::setHpPropertyByType(EntityProperty::Part part, float value) {
    m_hpProperty.change(part, value);
    setMaxHp(health().getFullHp());
}

void EntityObject::setSpeedPropertyByType(EntityProperty::Part part, float value) {
    m_speedProperty.change(part, value);
    setMoveSpd(m_speedProperty.getProperty());
}

int EntityObject::getCombatPower() const {
    const auto whole = [](const EntityProperty& stat) { return std::trunc(double{stat.getProperty()}); };
    return static_cast<int>(whole(m_hpProperty) * 0.5 + whole(m_attackProperty) * 4 +
                            whole(m_defenceProperty) + whole(m_skillProperty));
}

void EntityObject::addSp(float sp) {
    const CharacterEntInfo* character = ConfigDataManager::getInstance()->getCharacterEntInfoById(m_entId);
    if (character && !character->burst.SkillId.empty()) m_curSp = std::clamp(m_curSp + sp, 0.0f, kFullSp);
}

void EntityObject::hurtByDamange(float damage, bool apply) {
    _showDamageValue(static_cast<int>(damage), false, false, getStoredPosition());
    if (apply) health().hurt(damage);
}

void EntityObject::onBeHit(SkillObject* skill, HitEffectType, const Vec2& hitPos, const Vec2& hitDir) {
    if (const auto hit = skill ? health().showHit(*skill, hitPos, hitDir) : std::nullopt)
        health().suffer(*hit);
}

void EntityObject::onHitSuccess(EntityObject* target, int damage, SkillObject* skill) {
    if (m_isPlayer) m_parts->combo.countHit();
    if (!target) return;
    if (skill && skill->getObjInfo().check.isCanTriggerBuff) checkBuffOnHit(*this, *target, damage);
    checkBuffBeHit(*target);
}

void EntityObject::onHpChange(int oldHp, int newHp) {
    mind().noteHpChange(oldHp, newHp);
    OperateLayer* controls = GameFrame::currentControls();
    if (controls && newHp < 1 && isDuelBoss(*this)) controls->setEnablePauseBtnClick(false);
}

int EntityObject::_getRealDamage(EntityObject* source, SkillObject* skill, bool isCritical) {
    if (m_curLev == 0) m_curLev = 1;
    return damageTermsOf(*source, *skill, *this, isCritical).compute(drawUnit());
}

void EntityObject::_showDamageValue(int value, bool isCritical, bool isRecover, const Vec2& position) {
    using enum DamageNumberKind;
    showDamageNumber(*this, value, isRecover ? recovery : isCritical ? critical : plain, position);
}

void EntityObject::setSkillNameList(const std::vector<std::string>& skillIds, int charInstanceId) {
    skills().setList(skillIds, charInstanceId >= 1 ? findOwnCharacter(charInstanceId) : nullptr);
}

void EntityObject::castSkillNoMatain(const std::string& skillId) {
    if (SkillObject* skill = skills().createFirstObject(skillId)) skill->onStart(true);
}

void EntityObject::clearAllBuffAndDebuff(bool keepNotClearOnDie) {
    effects().clear(keepNotClearOnDie ? EntityEffects::Keep::whatOutlastsDeath
                                      : EntityEffects::Keep::nothing);
}

void EntityObject::runIdleAction(EntityIdleType type, bool followBone) {
    body().playIdle(type);
    if (followBone) updateInAniArmaturePos(false);
}

void EntityObject::runMoveAction(EntityMoveType type) {
    body().startMoveSound();
    body().playMove(type);
}

void EntityObject::stopAllAction() {
    stopAllActions();
    m_mainRender->stopAllActions();
}

void EntityObject::setAllGlobalZOrder(float order) {
    Node::setAllGlobalZOrder(order);
    if (m_riderRender) m_riderRender->setAllGlobalZOrder(order);
}

// All that follows only hands on to a part: a line each.
// clang-format off
const OfflineOppEntData* EntityObject::getOfflineEntData() const { return m_parts->offlineEntData.get(); }
void EntityObject::setPosition(float x, float y) { motion().place(x, y); }
void EntityObject::updateInAttackGroundHeight() { motion().followLand(); }
Vec2 EntityObject::getCurMoveVelocity() const { return motion().moveVelocity; }
void EntityObject::setCurMoveVelocity(const Vec2& velocity) { motion().moveVelocity = velocity; }
Vec2 EntityObject::getCurDashVelocity() const { return motion().dashVelocity; }
void EntityObject::setCurDashVelocity(const Vec2& velocity) { motion().dashVelocity = velocity; }
bool EntityObject::isInAir() const { return motion().isInAir(); }
void EntityObject::holdingAir() { motion().holdInAir(); }
void EntityObject::_moveDone() { motion().endDistanceMove(); }
void EntityObject::_updateMovePhysical(float dt) { motion().updateWalk(dt); }
void EntityObject::changeNewState(EntityObjectState* state) { behaviors().change(state); }
void EntityObject::destroyCurrentState() { behaviors().dropState(); }
EntityObjectState* EntityObject::getCurState() const { return behaviors().getState(); }
bool EntityObject::isInStandByState() const { return behaviors().getStateAs<StandByState>(); }
bool EntityObject::isInAttackState() const { return behaviors().getStateAs<AttackState>(); }
bool EntityObject::getIsInBreaking() const { return getCurState() && getCurState()->getIsInBreaking(); }
bool EntityObject::getIsLayOnGround() const { return getCurState() && getCurState()->getIsLayOnGround(); }
bool EntityObject::getShouldUpdateMovePhysical() const {
    return getCurState() && getCurState()->getShouldUpdateMovePhysical();
}
bool EntityObject::getShouldUpdateDashPhysical() const {
    return getCurState() && getCurState()->getShouldUpdateDashPhysical();
}
void EntityObject::tryStandByBehavior(EntityIdleType type) { behaviors().standBy(type); }
void EntityObject::tryMoveWithOperateBehavior(const Vec2& dir, EntityMoveType type) {
    behaviors().moveByKey(dir, type);
}
void EntityObject::tryMoveWithDistanceBehavior(float distance, EntityMoveType type, LogicDir dir, LogicDir) {
    behaviors().moveBy(distance, type, dir);
}
void EntityObject::tryDashBehavior(float distance, const Vec2& velocity) {
    behaviors().dash(distance, velocity.x);
}
void EntityObject::tryJumpBehavior(float height, const Callback& onLand) { behaviors().jump(height, onLand); }
void EntityObject::tryFloatUpBehavior(float height, float velocityX) {
    behaviors().knockUp(height, velocityX);
}
void EntityObject::tryFallDownBehavior(float delay, const Callback& onLand) {
    behaviors().fall(delay, onLand);
}
void EntityObject::tryAttackBehavior(const std::string& skillId, EntityObject* target) {
    behaviors().attack(skillId, target);
}
void EntityObject::attackOnDie(const std::string& skillId) {
    changeNewState(createState<AttackState>(*this, skillId, nullptr));
}
void EntityObject::tryDieBehavior() { behaviors().die(); }
void EntityObject::setFrozen(bool isFrozen) { behaviors().setFrozen(isFrozen); }
bool EntityObject::getIsFrozen() const { return behaviors().isFrozen(); }
void EntityObject::setDizzy(bool isDizzy) { behaviors().setDizzy(isDizzy); }
bool EntityObject::getIsDizzy() const { return behaviors().isDizzy(); }
bool EntityObject::getIsWaitingActivate() const { return entrance().isWaiting(); }
bool EntityObject::getIsAppearing() const { return entrance().isAppearing(); }
bool EntityObject::getIsActivatePreparing() const { return entrance().isPreparing(); }
void EntityObject::_clearActivatePrepareStatus() { entrance().finish(); }
void EntityObject::addLogicEffect(LogicEffectType type, const LogicEffectParam& param) {
    applyLogicEffect(*this, type, param.value);
}
void EntityObject::removeLogicEffect(LogicEffectType type, const LogicEffectParam& param) {
    applyLogicEffect(*this, type, -param.value);
}
void EntityObject::refreshEquipBaseData(int attack, int defence, int hp, int skill) {
    EntityGrowth::refreshEquipBaseData(*this, statsOf(attack, defence, hp, skill));
}
void EntityObject::refreshPolicyBaseData(int attack, int defence, int hp, int skill) {
    EntityGrowth::refreshPolicyBaseData(*this, statsOf(attack, defence, hp, skill));
}
void EntityObject::refreshPolicyColorLineData(float attack, float defence, float hp, float skill) {
    EntityGrowth::refreshPolicyColorLineData(*this, {attack, defence, hp, skill});
}
void EntityObject::refreshPolicySetEffData() { EntityGrowth::refreshPolicySetEffData(*this); }
void EntityObject::refreshTalentData() { EntityGrowth::refreshTalentData(*this); }
void EntityObject::refreshStarLevelData(int attack, int defence, int hp, int skill) {
    EntityGrowth::refreshStarLevelData(*this, statsOf(attack, defence, hp, skill));
}
void EntityObject::refreshAidData() { EntityGrowth::refreshAidData(*this); }
void EntityObject::refreshHaveEntData() { EntityGrowth::refreshHaveEntData(*this); }
void EntityObject::refreshDhammaData() { EntityGrowth::refreshDhammaData(*this); }
float EntityObject::getCurHp() const { return health().getHp(); }
void EntityObject::setCurHp(float hp) { health().setHp(hp); }
void EntityObject::addHp(int hp) { health().add(static_cast<float>(hp)); }
void EntityObject::recoverHp(float hp) { health().recover(hp); }
void EntityObject::setEnableMinLimitHp(float ratio) { health().setFloor(ratio); }
void EntityObject::disableMinLimitHp() { health().setFloor(std::nullopt); }
void EntityObject::_showHpStrip(int hp, int maxHp, bool isIncrease) {
    hpStrips().show(hp, maxHp, isIncrease);
}
void EntityObject::_genSpChipOnBeHit(EntityObject* source, const Vec2& hitPos) {
    loot().giveEnergyOnHit(*source, hitPos);
}
void EntityObject::_genSpChipOnDie(EntityObject* source, const Vec2& hitPos) {
    loot().giveEnergyOnDeath(*source, hitPos);
}
void EntityObject::setHasHpStrip(bool hasStrip) { hpStrips().setHasOwn(hasStrip); }
bool EntityObject::getHasHpStrip() const { return hpStrips().hasOwn(); }
bool EntityObject::getIsInBati() const { return superArmor().isOn(); }
void EntityObject::setIsInBati(bool isOn) { superArmor().setOn(isOn); }
int EntityObject::getCurComboNum() const { return m_parts->combo.count; }
void EntityObject::setCurComboNum(int count) { m_parts->combo.count = count; }
float EntityObject::getCurComboSlotTotalVal() const { return m_parts->combo.left; }
void EntityObject::setCurComboSlotTotalVal(float value) { m_parts->combo.left = value; }
float EntityObject::getComboAtkAddFactor() const { return m_parts->combo.attackFactor; }
void EntityObject::setComboAtkAddFactor(float factor) { m_parts->combo.attackFactor = factor; }
void EntityObject::_comboCancel() { m_parts->combo.cancel(); }
void EntityObject::onDie() { death().die(); }
void EntityObject::playDieAct(const Callback& onDone) { death().playDieAct(onDone); }
void EntityObject::dropItems(bool isDeath, const Callback& onDone) { death().dropItems(isDeath, onDone); }
void EntityObject::disappearFromWorld(EntityDisappearType type, float time) { death().disappear(type, time); }
bool EntityObject::getIsDisappeared() const { return death().isDisappeared(); }
bool EntityObject::getIsDisappearDone() const { return death().isDisappearDone(); }
bool EntityObject::isOutOfFight() const { return death().isOver(); }
void EntityObject::reborn(const Callback& onDone) { death().reborn(onDone); }
void EntityObject::setSkillNameList(const std::vector<std::string>& skillIds, const CharacterData* character) {
    skills().setList(skillIds, character);
}
const std::vector<std::string>& EntityObject::getSkillNameList() const { return skills().getList(); }
float EntityObject::getSkillCDTime(const std::string& skillId) const { return skills().getTimeLeft(skillId); }
void EntityObject::changeSkillCDTime(const std::string& skillId, float seconds) {
    skills().setCoolDownTime(skillId, seconds);
}
void EntityObject::resetSkillCDTime(const std::string& skillId) { skills().startCoolDown(skillId); }
void EntityObject::resetAllSkillCDTime() { skills().endAllCoolDowns(); }
void EntityObject::setSkillCDRatioByBuff(float delta) { skills().changeCoolDownRatio(delta); }
void EntityObject::castSpBurstSkill() { skills().castBurst(); }
void EntityObject::_clearSkillsSendByIt() { skills().leaveWorld(); }
void EntityObject::attachAEffect(SkillEffect* effect) { effects().attach(effect); }
void EntityObject::detachAEffect(SkillEffect* effect) { effects().detach(effect); }
bool EntityObject::checkIdIsInBuffGroup(int id) const { return effects().contains(id); }
void EntityObject::checkBuffOnEnter() { Orvanta::checkBuffOnEnter(*this); }
void EntityObject::setAI(std::unique_ptr<IAIAgent> agent) { mind().setAgent(std::move(agent)); }
void EntityObject::setAI(std::nullptr_t) { mind().setAgent(nullptr); }
IAIAgent* EntityObject::getAI() const { return mind().getAgent(); }
void EntityObject::excuteNpcAI(const std::string& aiDataId) { mind().setAgentById(aiDataId); }
void EntityObject::initLuaScript(const std::string& path) { mind().loadScript(path); }
EntityObjectBinder* EntityObject::getLuaBinder() const { return &mind().binder(); }
void EntityObject::addTimer(int id, float interval, int times, float delay) {
    if (!mind().timers().contains(id)) mind().timers().add({id, interval, times, delay});
}
void EntityObject::removeTimer(int id) { mind().timers().remove(id); }
void EntityObject::onBeTouch() { mind().noteTouch(); }
void EntityObject::setParentObj(EntityObject* summoner) { summons().setParentObj(summoner); }
void EntityObject::onParentDie() { setParentObj(nullptr); }
void EntityObject::onChildDie(const std::string& name) { summons().forgetChild(name); }
void EntityObject::playAnimation(const std::string& name, bool loop) {
    m_mainRender->playAct(name, 0, loop ? 1 : 0);
}
void EntityObject::playAnimInStartLoopMode(const std::string& start, const std::string& loop) {
    body().playStartThenLoop(start, loop);
}
void EntityObject::setAdditionColor(const Color3B& color) { body().tint(color); }
void EntityObject::changePartSkin(const std::string& part, const std::string& skin, bool onRider) {
    look().changePartSkin(part, skin, onRider ? EntityLook::kRiderRender : EntityLook::kMainRender);
}
void EntityObject::changeEquip(int equipInstanceId) { look().changeEquip(equipInstanceId); }
void EntityObject::changeEmotion(const std::string& leftEye, const std::string& rightEye, const std::string& mouth) {
    look().changeEmotion(leftEye, rightEye, mouth);
}
void EntityObject::restoreEmotion(bool leftEye, bool rightEye, bool mouth) {
    look().restoreEmotion(leftEye, rightEye, mouth);
}
void EntityObject::setBoneGlobalZOrder() { look().setBoneGlobalZOrder(); }
VisualEffect* EntityObject::createVisualEffectById(const std::string& id, SkillObject* skill, bool addToManager, VisualEffectManager* manager, const std::string& boneName) {
    return look().createVisualEffectById(id, skill, addToManager, manager, boneName);
}
void EntityObject::clearVisualEffectOnBody() { look().clearVisualEffectOnBody(); }
Node* EntityObject::getShadowNode() const { return shadow().getNode(); }
void EntityObject::setShadowOriScale() { shadow().fitWidth(); }
void EntityObject::hideShadow() { getShadowNode()->setVisible(false); }
void EntityObject::changeShadowToHalo(bool isGreen) { shadow().changeToHalo(isGreen); }
void EntityObject::initEntityEffect() { dust().init(); }
void EntityObject::startMoveEffect() { dust().startMoveEffect(); }
void EntityObject::stopMoveEffect() { dust().stopMoveEffect(); }
Node* EntityObject::getHeadTopNode() const { return m_parts->labels.getHeadTopNode(); }
Node* EntityObject::getFootNode() const { return m_parts->labels.getFootNode(); }
Node* EntityObject::getNoChangeDirInfoNode() const { return m_parts->labels.getNoChangeDirInfoNode(); }
void EntityObject::talk(const std::string& text) { m_parts->bubbles.talk(text); }
void EntityObject::talkWithImage(const std::string& image, const Vec2& offset, const Vec2& scale) {
    m_parts->bubbles.show(EntityBubbles::Kind::talkImage, image, offset, scale);
}
void EntityObject::thinkWithImage(const std::string& image, const Vec2& offset, const Vec2& scale) {
    m_parts->bubbles.show(EntityBubbles::Kind::thinkImage, image, offset, scale);
}
void EntityObject::thinkWithAnim(const std::string& name, const Vec2& offset, const Vec2& scale) {
    m_parts->bubbles.show(EntityBubbles::Kind::thinkAnim, name, offset, scale);
}
void EntityObject::endTalkWithImage() { m_parts->bubbles.end(EntityBubbles::Kind::talkImage); }
void EntityObject::endThinkWithImage() { m_parts->bubbles.end(EntityBubbles::Kind::thinkImage); }
void EntityObject::endThinkWithAnim() { m_parts->bubbles.end(EntityBubbles::Kind::thinkAnim); }
void EntityObject::setRoleTitleName(const std::string& text, const Color3B& color) {
    m_parts->labels.setTitle(text, color);
}
bool EntityObject::hasShowRoleTitleName() const { return m_parts->labels.isTitleShown(); }
void EntityObject::setViewBtnCallback(const Callback& callback) {
    m_parts->labels.setViewBtnCallback(callback);
}
void EntityObject::showViewBtn(bool show) {
    show ? m_parts->labels.showViewBtn() : m_parts->labels.hideViewBtn();
}
bool EntityObject::hasShowViewBtn() const { return m_parts->labels.isViewBtnShown(); }
void EntityObject::showGetDropEffect(const std::string& text, const Color3B& color) {
    m_parts->labels.queueDropText(text, color);
}
void EntityObject::showSpecialDamageArm(SpecialDamageType type) { m_parts->labels.showBanner(type); }
EntityBehaviors& EntityObject::behaviors() const { return m_parts->behaviors; }
EntityBody& EntityObject::body() const { return m_parts->body; }
EntityDeath& EntityObject::death() const { return m_parts->death; }
EntityDust& EntityObject::dust() const { return m_parts->dust; }
EntityEffects& EntityObject::effects() const { return m_parts->effects; }
EntityEntrance& EntityObject::entrance() const { return m_parts->entrance; }
EntityHealth& EntityObject::health() const { return m_parts->health; }
EntityHpStrips& EntityObject::hpStrips() const { return m_parts->hpStrips; }
EntityLook& EntityObject::look() const { return m_parts->look; }
EntityLoot& EntityObject::loot() const { return m_parts->loot; }
EntityMind& EntityObject::mind() const { return m_parts->mind; }
EntityMotion& EntityObject::motion() const { return m_parts->motion; }
EntityShadow& EntityObject::shadow() const { return m_parts->shadow; }
EntitySkills& EntityObject::skills() const { return m_parts->skills; }
EntitySummons& EntityObject::summons() const { return m_parts->summons; }
SuperArmor& EntityObject::superArmor() const { return m_parts->superArmor; }
// clang-format on

}  // namespace Orvanta
