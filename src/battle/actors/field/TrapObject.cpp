#include "battle/actors/field/TrapObject.h"

#include "battle/actors/effects/EntityEffects.h"
#include "battle/world/model/BaseWorld.h"
#include "battle/world/model/CollisionHelper.h"
#include "player/rules/FightRules.h"

namespace Orvanta {
namespace {

constexpr int kOpensAndCloses = 1;

// What timers and touches do, by the numbers that records give them.
enum TrapEvent { attack = 0, openAndEnable = 1, toggle = 5, toggleAndSwitch = 6 };

}  // namespace

TrapObject* TrapObject::create(const std::string& armatureName, const std::string& vehicleName) {
    return createObject<TrapObject>(armatureName, vehicleName);
}

TrapObject::TrapObject() {
    setIsTrap(true);
}

TrapObject::~TrapObject() {
    clearAllSkillEffect();
}

void TrapObject::setTrapInfo(const TrapInfo& info) {
    m_trapInfo = info;
    m_isEnable = info.isInitEnable;
    if (!m_isEnable) clearAllSkillEffect();
    if (info.trapType == kOpensAndCloses) setIsOpen(info.isInitOpen);
    for (const ObjTimerParam& param : info.timers) {
        ObjTimer* timer = ObjTimer::create();
        timer->setDelay(param.delay);
        timer->setInterval(param.interval);
        timer->setRepeatTimes(param.repeatTimes);
        timer->setCallback([this, type = param.type] { onTimer(type); });
        m_objTimers.pushBack(timer);
    }
}

void TrapObject::onTimer(int type) {
    if (type == attack) attackWithSkill(m_trapInfo.skillId);
    if (type == toggleAndSwitch) {
        m_isEnable = !m_isOpen;
        if (!m_isEnable) clearAllSkillEffect();
    }
    if (type == toggle || type == toggleAndSwitch) m_isOpen ? close() : open();
}

void TrapObject::onBeTouch() {
    if (m_touchCDLeft > 0) return;
    m_touchCDLeft = m_trapInfo.touchCDTime;
    if (m_trapInfo.touchEventType == attack) attackWithSkill(m_trapInfo.skillId);
    if (m_trapInfo.touchEventType != openAndEnable) return;
    open();
    m_isEnable = true;
}

void TrapObject::open() {
    turnTo(true, m_trapInfo.openAct);
}

void TrapObject::close() {
    turnTo(false, m_trapInfo.closeAct);
}

void TrapObject::turnTo(bool isOpen, const std::string& act) {
    if (!getMainRender()->hasAct(act)) return setIsOpen(isOpen);
    getMainRender()->playThen(act, [this, isOpen] { setIsOpen(isOpen); });
}

void TrapObject::setIsOpen(bool isOpen) {
    m_isOpen = isOpen;
    setIsCanbeThrough(!isOpen);
    setIdleAct(isOpen ? m_trapInfo.openIdle : m_trapInfo.closeIdle);
    tryStandByBehavior(EntityIdleType::Fight);
}

void TrapObject::update(float dt) {
    if (getIsPaused() || getIsDie()) return;
    if (getIsDying() || getCastSkillOnDieDone() || getCurHp() < 0) return updateEnding(dt);
    if (!m_isEnable) return;

    EntityObject::update(dt);
    for (const RefPtr<ObjTimer>& timer : m_objTimers) timer->update(dt);
    if (m_touchCDLeft > 0) m_touchCDLeft -= dt;
    if (!getCurWorld()) return;
    if (m_isEnable && m_trapInfo.buffId > 0)
        getCurWorld()->forEachEntity([this](EntityObject& entity) { checkEntity(entity); });
    if (m_trapInfo.isAutoMove) roll(dt);
}

// Damage without a hit sets the last skill off, but starts no death.
void TrapObject::updateEnding(float dt) {
    tryDieBehavior();
    EntityObject::update(dt);
}

void TrapObject::checkEntity(EntityObject& entity) {
    if (entity.getIsTrap() ||
        getRalationTypeByCampType(entity.getCurCampType(), getCurCampType()) == CampRelation::Same)
        return;
    Rect body = entity.getHitBox(), range = getSkillEffectRange();
    if (!m_trapInfo.isEffectWorld && !CollisionHelper::hasCollisionOfTwoBox(body, range))
        return removeSkillEffect(&entity);
    if (m_attachedEffects.contains(&entity)) return;
    SkillEffect* effect = SkillEffect::createSkillEffectById(m_trapInfo.buffId);
    entity.attachAEffect(effect);
    addSkillEffect(&entity, effect);
}

void TrapObject::roll(float dt) {
    const BaseWorld& world = *getCurWorld();
    const float way = m_trapInfo.moveSpeed * dt;
    const auto end = static_cast<float>(way < 0 ? world.getWorldMinLogicPos() : world.getWorldMaxLogicPos());
    // On a ring the end lies ahead, wherever it begins.
    const float wayLeft = world.placeOf(std::copysign(1.0f, way) * (end - getPositionX()));
    if (wayLeft < std::fabs(way))
        onDie();
    else
        setPositionX(getPositionX() + way, false);
}

void TrapObject::checkIsNeedCastSkillOnDie() {
    if (getCastSkillOnDieDone() || m_trapInfo.diedSkillId.empty()) return;
    setCastSkillOnDieDone(true);
    attackOnDie(m_trapInfo.diedSkillId);
}

void TrapObject::dispose(bool keepInParent) {
    clearAllSkillEffect();
    EntityObject::dispose(keepInParent);
}

Rect TrapObject::getSkillEffectRange() const {
    const float width = std::abs(m_trapInfo.effectRangeWidth * getScaleX());
    const float height =
        std::abs(m_trapInfo.effectRangeHeight * getScaleY()) + std::max(getCurArmtureDiffY(), 0.0f);
    return {getPositionX() - width / 2, getPositionY(), width, height};
}

void TrapObject::addSkillEffect(EntityObject* entity, SkillEffect* effect) {
    if (effect) m_attachedEffects.try_emplace(entity, entity, effect);
}

void TrapObject::removeSkillEffect(EntityObject* entity) {
    if (const auto attached = m_attachedEffects.extract(entity))
        entity->effects().detachAtOnce(attached.mapped().second);
}

void TrapObject::clearAllSkillEffect() {
    while (!m_attachedEffects.empty()) removeSkillEffect(m_attachedEffects.begin()->first);
}

}  // namespace Orvanta
