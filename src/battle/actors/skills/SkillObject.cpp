#include "battle/actors/skills/SkillObject.h"

#include <limits>

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/skills/responds.h"
#include "battle/actors/visuals/VisualEffectManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/SkillInfoReader.h"
#include "core/audio/AudioManager.h"
#include "core/base/FindRecord.h"
#include "core/base/RandomIndex.h"
#include "player/rules/FightRules.h"

namespace Orvanta {
namespace {

using Check = SkillKinds::Check;
using Damage = SkillKinds::Damage;

constexpr float kAnyTime = std::numeric_limits<float>::infinity();

const SkillObjInfo* findSharedObject(const std::string& name) {
    return findRecord(SkillInfoReader::getInstance()->m_childSkillObjInfoMap, name);
}

// A list stands for one of its entries, or for itself when that is missing.
const SkillObjInfo& chooseFromList(const SkillObjInfo& info, const EntityObject& source) {
    const SkillObjInfo* chosen = nullptr;
    if (info.type == "randomInList") chosen = SkillObject::getRandomSkillObj(info.skillLists);
    if (info.type == "seqInList")
        if (const std::string* name = findRecordAt(info.skillLists, source.getCurSkillIdx()))
            chosen = findSharedObject(*name);
    return chosen ? *chosen : info;
}

void playSkillSound(const std::string& name, float x) {
    AudioManager::getInstance()->playFightCommonSound(name, x);
}

}  // namespace

SkillObject* SkillObject::createSkillObject(EntityObject* source, const SkillObjInfo* info,
                                            SkillObject* parent) {
    return createObject<SkillObject>(source, info, parent);
}

const SkillObjInfo* SkillObject::getRandomSkillObj(const std::vector<std::string>& names) {
    return names.empty() ? nullptr : findSharedObject(names[randomIndex(names.size())]);
}

SkillObject::SkillObject() = default;

SkillObject::~SkillObject() {
    VisualEffectManager::getInstance()->clearEffectByParent(this);
}

bool SkillObject::init(EntityObject* source, const SkillObjInfo* info, SkillObject* parent) {
    if (!source || !info) return false;
    m_compositeInfoId = info->ownerSkillName;
    if (info->isChangeDirWithEnt) m_direct = source->getCurFaceDir();
    m_sourceEntityObject = source;
    m_sourceZOrder = source->getLocalZOrder();
    m_objInfo = chooseFromList(*info, *source);
    m_kinds = SkillKinds(m_objInfo);
    if (parent) inherit(*parent);

    const CheckType& path = m_objInfo.check;
    const float force = m_kinds.send == SkillKinds::Send::thrown ? randomShare() + 0.5f : 1;
    setSpeedX(path.speedX * force);
    setSpeedY(path.speedY * force);
    m_flyTime = path.flyTime;
    m_flight.rotateSpeed = path.rotate;
    return true;
}

// By value, since the parent may be gone before this object's cast.
void SkillObject::inherit(const SkillObject& parent) {
    m_flight.parentPos = parent.getPosition();
    m_flight.parentEntBase = parent.m_flight.entBase;
    if (const BaseWorld* world = worldOf(*m_sourceEntityObject); world && m_objInfo.isFixGround)
        m_flight.parentPos.y = world->getLandHeight(parent.getPositionX());
    m_direct = parent.m_direct;
    m_compositeInfoId = parent.m_compositeInfoId;
    if (parent.m_targetEntity && !parent.m_targetEntity->getIsDying()) m_targetEntity = parent.m_targetEntity;
}

void SkillObject::setSourceEntityObject(EntityObject* source) {
    m_sourceEntityObject = source;
}

void SkillObject::setTargetEntity(EntityObject* target) {
    m_targetEntity = target;
}

void SkillObject::onStart(bool addToWorld) {
    if (!m_sourceEntityObject) return;
    EntityObject& source = *m_sourceEntityObject;
    const SkillObjInfo::StartAction& action = m_objInfo.startAction;
    m_castStage = CastStage::windUp;
    if (!action.name.empty()) source.playAnimation(action.name, action.isLoop);
    m_flight.start();
    if (action.withDarkFrameTime > 0 && GameFrame::s_pCurFrame)
        GameFrame::s_pCurFrame->showScreenDarkUnderEntityWithTime(action.darkFrameOpa,
                                                                  action.withDarkFrameTime);
    source.createVisualEffectById(m_objInfo.playEffect, this, true, nullptr, {});
    if (!addToWorld) return;
    if (GameWorld* world = gameWorldOf(source)) world->addSkillObj(this);
    for (const std::string& sound : m_objInfo.playSound) playSkillSound(sound, source.getPositionX());
}

void SkillObject::update(float dt) {
    if (m_isPaused || m_needDelete || !m_sourceEntityObject) return;
    const RefPtr source = m_sourceEntityObject;
    if ((source->getIsDying() || source->getIsFrozen()) && !source->getCastSkillOnDieDone()) {
        setNeedDelete();
        VisualEffectManager::getInstance()->clearEffectByParent(this);
        return;
    }
    setUpdateTimeScale(source->getUpdateTimeScale());
    dt *= getUpdateTimeScale();
    if (m_targetEntity && m_targetEntity->getIsDying()) m_targetEntity = nullptr;
    checkIsNeedDelete();
    updateObjTime(dt);
    updateDurationTime(dt);
    updateDetectBreakTime(dt);
    if (m_kinds.check == Check::remote && isJoinCollision()) m_flight.update(dt);
}

void SkillObject::checkIsNeedDelete() {
    const bool isKnock = m_kinds.damage == Damage::knockFly || m_kinds.damage == Damage::knockBack;
    if ((m_isTimeEnd || m_isHitEnd) && (isKnock || m_isObjEnd)) setNeedDelete();
}

void SkillObject::updateObjTime(float dt) {
    const SkillObjInfo::StartAction& action = m_objInfo.startAction;
    if (!m_isObjEnd && m_sourceEntityObject) {
        m_objTime += dt * m_sourceEntityObject->getSourceScaleOfAct(action.name);
        spawnChildren("actTime", m_objTime);
        if (action.totalTime != -1 && m_objTime > action.totalTime) onObjEnd(false);
        updateMoveTriggers();
    }
    const bool isOnStage = m_sourceEntityObject && m_sourceEntityObject->getParent();
    if (m_castStage == CastStage::windUp && isOnStage && (m_objTime > action.castTriggerTime || m_isObjEnd))
        onCastTrigger();
}

// Each but the first is armed in one frame and fires in the next.
void SkillObject::updateMoveTriggers() {
    const SkillObjInfo::StartAction& action = m_objInfo.startAction;
    const std::size_t next = m_moveTriggerIdx;
    if (next >= std::min({action.moveTriggerStartTime.size(), action.moveTriggerEndTime.size(),
                          action.inActMoveDis.size()}))
        return;
    const bool isDue = m_objTime > action.moveTriggerStartTime[next];
    if (!m_isMoveTriggerArmed) {
        m_isMoveTriggerArmed = isDue;
    } else if (isDue || m_isObjEnd) {
        onMoveTrigger(action.moveTriggerEndTime[next] - action.moveTriggerStartTime[next],
                      action.inActMoveDis[next]);
        ++m_moveTriggerIdx;
        m_isMoveTriggerArmed = false;
    }
}

void SkillObject::onMoveTrigger(float duration, float distance) {
    if (duration == 0 || distance == 0 || !m_sourceEntityObject) return;
    m_sourceEntityObject->move({distance * signOf(m_sourceEntityObject->getCurFaceDir()), 0}, duration);
}

void SkillObject::onCastTrigger() {
    const RefPtr source = m_sourceEntityObject;
    m_castStage = CastStage::cast;
    m_isDurationStart = true;
    m_sourceScale = {source->getScaleX(), source->getScaleY()};
    playSkillSound(m_objInfo.flySound, source->getPositionX());
    m_flight.placeAtCast();
    applyCastResponds(*this);
    source->createVisualEffectById(m_objInfo.flyEffect, this, true, nullptr, {});

    const Damage damage = m_kinds.damage;
    if (damage == Damage::onCaster || damage == Damage::selfDestruct || damage == Damage::effectOnSelf)
        respondOnEntity(source, {}, {});
    const GameWorld* world = m_kinds.check == Check::assign ? gameWorldOf(*source) : nullptr;
    if (!world) return;
    for (const auto& target : EntitySet(world->getBurstTargetSet())) onHitEntity(target, 0, {}, {});
}

void SkillObject::updateDurationTime(float dt) {
    if (m_isTimeEnd || !m_isDurationStart || isNearSkill()) return;
    m_durationTime += dt;
    spawnChildren("durationTime", m_durationTime);
    if (m_flyTime != -1 && m_durationTime > m_flyTime) onTimeEnd();
}

void SkillObject::updateDetectBreakTime(float dt) {
    const std::vector<float>& starts = m_objInfo.detectBreakStartTimes;
    const std::vector<float>& ends = m_objInfo.detectBreakEndTimes;
    if (starts.empty() || ends.empty()) return;
    m_detectBreakTime += dt;
    m_canBeBreak = false;
    for (std::size_t i = 0; i < std::min(starts.size(), ends.size()); ++i)
        if (starts[i] < m_detectBreakTime && m_detectBreakTime < ends[i]) m_canBeBreak = true;
}

void SkillObject::spawnChildren(std::string_view trigger, float time) {
    const bool isOfAction = trigger == "actTime";
    std::vector<ChildObjDesc>& children = m_objInfo.children;
    for (auto child = children.begin(); child != children.end();) {
        const bool isDue = child->type == trigger && child->createTime < time;
        const SkillObjInfo* info = isDue ? findSharedObject(child->objName) : nullptr;
        if (isDue && !info && isOfAction) return;
        if (!info) {
            ++child;
            continue;
        }
        child = children.erase(child);
        SkillObject* spawned = createSkillObject(m_sourceEntityObject, info, this);
        if (!spawned) return;
        spawned->onStart(true);
        m_childObjs.pushBack(spawned);
    }
}

void SkillObject::onObjEnd(bool byBreak) {
    if (std::exchange(m_isObjEnd, true)) return;
    m_isEndByBreak = byBreak;
    if (m_objInfo.endType != "actionEnd" || !m_sourceEntityObject) return;
    EntityObject& source = *m_sourceEntityObject;
    const SkillCompositeInfo* skill = source.getCurSkillCompositeInfo();
    const bool awaitsCombo = !source.isInAir() && skill && !skill->autoCombo;
    // Before it turns, or the way that it has made would turn with it.
    if (awaitsCombo || m_objInfo.isEndReverse) source.updateInAniArmaturePos(true);
    if (m_objInfo.isEndReverse) source.setFaceDir(oppositeOf(source.getCurFaceDir()));
    if (awaitsCombo) source.runIdleAction(EntityIdleType::Fight, true);
    onCheck();
}

void SkillObject::onHitGround() {
    m_isTimeEnd = m_isHitEnd = true;
    spawnChildren("hitGround", kAnyTime);
    playSkillSound(m_objInfo.hitGroundSound, getPositionX());
}

void SkillObject::setNeedDelete() {
    if (m_needDelete) return;
    const RefPtr source = m_sourceEntityObject;
    if (source) m_flight.rightSource();
    if (source && m_kinds.send == SkillKinds::Send::self && isInCastStage())
        source->setPosition(source->getPositionX(), source->getCurOnGroundHeight());
    m_needDelete = m_isHitEnd = true;
    if (m_objInfo.respondType == "onEnd") respondOnEntity(source, {}, {});
}

void SkillObject::breakSelf() {
    m_castStage = CastStage::broken;
    onObjEnd(true);
    if (m_objInfo.endType == "durationEnd") onTimeEnd();
    setNeedDelete();
    for (const auto& child : RefVector(m_childObjs)) child->breakSelf();
}

void SkillObject::dispose(bool) {
    m_isObjEnd = true;
    m_sourceEntityObject = nullptr;
    m_targetEntity = nullptr;
    m_victims.clear();
}

bool SkillObject::isJoinCollision() const {
    return m_castStage != CastStage::windUp && !m_needDelete && hasFlyEffectShow();
}

bool SkillObject::isCollisionWithEntity(const EntityObject* entity) const {
    const EntityObject* source = m_sourceEntityObject;
    if (!entity || !source || entity->getIsDie() || m_needDelete) return false;
    const bool isAlly =
        getRalationTypeByCampType(entity->getCurCampType(), source->getCurCampType()) == CampRelation::Same;
    switch (m_kinds.target) {
        case SkillKinds::Target::enemy:
            return !isAlly;
        case SkillKinds::Target::ally:
            return isAlly;
        case SkillKinds::Target::self:
            return entity == source;
        default:
            return false;
    }
}

Rect SkillObject::getHitBox() const {
    const EntityObject* source = m_sourceEntityObject;
    if (m_needDelete || !source) return {};
    if (m_kinds.send == SkillKinds::Send::self) return source->getHitBox();
    const CollisionInfo& box = m_objInfo.check.collision;
    Size size(box.width, box.height);
    if (m_kinds.place != SkillKinds::Place::selfPos) {
        size.width *= signOf(m_direct);
        if (m_objInfo.isAutoScaleHitBoxByEnitity) {
            const BaseWorld* world = worldOf(*source);
            size = Size(size.width * std::fabs(source->getScaleX()), size.height * source->getScaleY()) *
                   (world ? world->getRoleScale() : 1);
        }
    }
    return {getPosition() - Vec2(box.anchorX * size.width, box.anchorY * size.height), size};
}

void SkillObject::onHitEntity(EntityObject* entity, float, const Vec2& hitPos, const Vec2& hitDir) {
    if (!entity || m_durationTime < m_objInfo.check.delayTime || !admitHit(*entity)) return;
    respondOnEntity(entity, hitPos, hitDir);
    if (m_kinds.damage == Damage::once || m_kinds.damage == Damage::selfDestruct) m_isHitEnd = true;
}

bool SkillObject::admitHit(EntityObject& entity) {
    const Damage damage = m_kinds.damage;
    if (damage != Damage::persist && damage != Damage::bullet)
        return damage == Damage::once || damage == Damage::selfDestruct;
    const float interval = m_objInfo.check.interval;
    const auto known =
        std::ranges::find_if(m_victims, [&entity](const Victim& v) { return v.entity == &entity; });
    if (known == m_victims.end()) {
        m_victims.push_back({&entity, m_durationTime + interval});
        return true;
    }
    if (damage == Damage::bullet || known->nextHitTime >= m_durationTime) return false;
    known->nextHitTime = (isPursuit() ? m_durationTime : known->nextHitTime) + interval;
    return true;
}

void SkillObject::onCheck() {
    if (isNearSkill()) m_isHitEnd = true;
}

void SkillObject::respondOnEntity(EntityObject* entity, const Vec2& hitPos, const Vec2& hitDir) {
    if (!entity || !m_sourceEntityObject) return;
    playSkillSound(m_objInfo.hitEntitySound, getPositionX());
    spawnChildren("hitEntity", kAnyTime);
    applyResponds(*this, *entity, hitPos, hitDir);
}

const Respond* SkillObject::getBreakRespond() const {
    const Respond* last = nullptr;
    for (const Respond& respond : m_objInfo.responds)
        if (respond.type == "break") last = &respond;
    return last;
}

}  // namespace Orvanta
