#include "modes/pvp/live/MultiPlayObject.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/hits/EntityHealth.h"
#include "battle/actors/looks/EntityLook.h"
#include "battle/actors/motion/EntityMotion.h"
#include "battle/ui/controls/AutoFightSwitch.h"
#include "battle/ui/status/BurstGauge.h"
#include "battle/world/model/BaseWorld.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "modes/pvp/live/Protocols.h"
#include "player/rules/RuleNames.h"

namespace Orvanta {

using Protocols::Operation;

namespace {

// Between these distances from the host's place a fighter glides there; nearer or farther it is put there.
constexpr float kLeastGlide = 2;
constexpr float kLongestGlide = 30;
// The share of the rest, in a second.
constexpr float kGlideRate = 2;

const MultiPlayDelegate& match() {
    return *MultiPlayDelegate::getInstance();
}

// A longer direction would be a faster run.
float unitOf(float direction) {
    return static_cast<float>((direction > 0) - (direction < 0));
}

OperateKeyType keyTowards(bool isRight) {
    return isRight ? OperateKeyType::Right : OperateKeyType::Left;
}

}  // namespace

void MultiPlayObject::changeEquipByInfoId(const std::string& equipId) {
    // The empty skin is the same for every job.
    const EquipBaseDataInfo* equip = ConfigDataManager::getInstance()->getEquipDataInfoById(equipId);
    if (equip && equip->SkinId == "Empty_skin")
        changePartSkin(getJobTypeString(getJobType()) + "_" + equip->ApartName, equip->SkinId, false);
    else
        look().changeEquipByInfoId(equipId);
}

void MultiPlayObject::setNetworkIndex(int index) {
    m_networkIndex = index;
    m_agreedHp = getCurHp();
}

void MultiPlayObject::standByWithOperate() {
    match().isGameStarted() ? request(Operation::newStop()) : stop();
}

void MultiPlayObject::tryMoveWithOperateBehavior(const Vec2& dir, EntityMoveType type) {
    request(Operation::newMove(dir.x, dir.y, type));
}

void MultiPlayObject::tryAttackBehavior(const std::string& skillId, EntityObject*) {
    if (knows(skillId)) request(Operation::newCastSkill(skillId));
}

void MultiPlayObject::tryJumpBehavior(float height, const Callback&) {
    request(Operation::newJump(height));
}

void MultiPlayObject::tryDashBehavior() {
    request(Operation::newDash());
}

// The message tells where an action begins, and where a stop has ended.
void MultiPlayObject::request(const Operation& operation) {
    if (!match().isGameStarted()) return;
    const bool isStop = operation.type == Operation::Type::stop;
    if (match().isHost() && isStop) perform(operation);
    send(operation);
    if (match().isHost() && !isStop) perform(operation);
}

void MultiPlayObject::networkStandBy(LogicDir faceDir, const Vec2& position) {
    if (match().isHost()) return request(Operation::newStop());
    stop();
    placeAt(position.x, position.y, faceDir);
}

void MultiPlayObject::networkMoveWithOperate(LogicDir faceDir, const Vec2& position, const Vec2& dir,
                                             EntityMoveType type) {
    const Operation move = Operation::newMove(unitOf(dir.x), unitOf(dir.y), type);
    if (match().isHost() || !isInAttackState()) return receive(move, faceDir, position);
    setFaceDir(faceDir);
    perform(move);
}

void MultiPlayObject::networkJump(LogicDir faceDir, const Vec2& position, float height) {
    receive(Operation::newJump(std::clamp(height, 0.0f, getJumpHeight())), faceDir, position);
}

void MultiPlayObject::networkDash(LogicDir faceDir, const Vec2& position) {
    receive(Operation::newDash(), faceDir, position);
}

void MultiPlayObject::networkCastSkill(LogicDir faceDir, const Vec2& position, const std::string& skillId) {
    if (!knows(skillId) || (match().isHost() && !isReadyFor(skillId))) return;
    const float coolDown = getSkillCDTime(skillId);
    receive(Operation::newCastSkill(skillId), faceDir, position);
    if (isBurst(skillId)) setCurSp(0);
    // The fighter may have been too busy for it.
    if (getSkillCDTime(skillId) > coolDown) m_casts[skillId].add(getSkillCDTime(skillId));
}

bool MultiPlayObject::isBurst(const std::string& skillId) const {
    const CharacterEntInfo* character = ConfigDataManager::getInstance()->getCharacterEntInfoById(getEntId());
    return character && character->burst.SkillId == skillId;
}

bool MultiPlayObject::knows(const std::string& skillId) const {
    return std::ranges::count(getSkillNameList(), skillId) > 0 || isBurst(skillId);
}

// Energy and the effects that shorten a cool-down come by chances of each device's own: the joiner's player
// may have more of them than this copy.
bool MultiPlayObject::isReadyFor(const std::string& skillId) const {
    if (isBurst(skillId)) return getCurSp() >= BurstGauge::kFull / 2 || !isBurstUnlocked();
    const Casts* casts = findRecord(m_casts, skillId);
    return !casts || uptime() >= casts->secondLastReady;
}

void MultiPlayObject::Casts::add(float coolDown) {
    secondLastReady = std::exchange(lastReady, uptime() + coolDown);
}

void MultiPlayObject::receive(const Operation& operation, LogicDir faceDir, const Vec2& position) {
    if (match().isHost()) return request(operation);
    placeAt(position.x, position.y, faceDir);
    perform(operation);
}

// Without the way that an attack has carried the body: the other device's attack carries it, too.
void MultiPlayObject::send(const Operation& operation) const {
    Operation::send(m_networkIndex, getCurFaceDir(), getPositionX(), getPositionY(), operation);
}

void MultiPlayObject::perform(const Operation& operation) {
    switch (operation.type) {
        case Operation::Type::move:
            // A run takes no second order, and the new key would leave it without speed.
            if (isInMoveState() && !isInAttackState()) stop();
            setCurOperKeyType(keyTowards(operation.directionX > 0));
            return EntityObject::tryMoveWithOperateBehavior({operation.directionX, operation.directionY},
                                                            operation.moveType);
        case Operation::Type::dash:
            setCurOperKeyType(keyTowards(getCurFaceDir() == LogicDir::Right));
            return EntityObject::tryDashBehavior();
        case Operation::Type::stop:
            return stop();
        case Operation::Type::jump:
            return EntityObject::tryJumpBehavior(operation.height, nullptr);
        case Operation::Type::skill:
            return EntityObject::tryAttackBehavior(operation.skillId, nullptr);
    }
}

// A key that is let go ends a run, but cuts no attack or dash short.
void MultiPlayObject::stop() {
    setCurOperKeyType(OperateKeyType::None);
    if (getShouldUpdateMovePhysical() || isInStandByState()) tryStandByBehavior(EntityIdleType::Fight);
}

void MultiPlayObject::placeAt(float x, float y, LogicDir faceDir) {
    setFaceDir(faceDir);
    setPosition(besideMe(x), y);
}

// The other device may be in another round of a ring.
float MultiPlayObject::besideMe(float x) const {
    return getCurWorld() ? getCurWorld()->nearestTo(getPositionX(), x) : x;
}

Protocols::StateInfo MultiPlayObject::sampleState() const {
    return {m_networkIndex, getCurFaceDir(), getCurOperKeyType(), getPositionX(), getPositionY()};
}

void MultiPlayObject::networkSyncState(const Protocols::StateInfo& state) {
    if (state.keyType != getCurOperKeyType()) setCurOperKeyType(state.keyType);
    if (state.faceDir != getCurFaceDir()) setFaceDir(state.faceDir);
    m_correction = {};
    if (isInAttackState()) return;

    const Vec2 place(besideMe(state.x), state.y), way = place - getPosition();
    if (way.length() > kLeastGlide && way.length() <= kLongestGlide)
        m_correction = way;
    else
        setPosition(place.x, place.y);
}

void MultiPlayObject::_updateMovePhysical(float dt) {
    constexpr float kNoSpeed = 1e-7f;
    if (!getIsCanMove() || std::abs(getMoveSpd()) <= kNoSpeed) return motion().setAirSpeedX(0);
    motion().updateWalk(dt, getShouldUpdateMovePhysical() ? takeCorrection(dt) : Vec2());
}

Vec2 MultiPlayObject::takeCorrection(float dt) {
    if (m_correction.length() < 1) return {};
    const Vec2 step = m_correction * std::min(kGlideRate * dt, 1.0f);
    m_correction = m_correction - step;
    return step;
}

void MultiPlayObject::onBeHit(SkillObject* skill, HitEffectType, const Vec2& hitPos, const Vec2& hitDir) {
    const std::optional<EntityHealth::Hit> hit =
        skill ? health().showHit(*skill, hitPos, hitDir) : std::nullopt;
    if (!hit || !match().isHost()) return;
    health().suffer(*hit);
    tellHp();
}

// Poison, healing and reflection work on both devices by chances of their own: the host's outcome counts.
void MultiPlayObject::update(float dt) {
    EntityObject::update(dt);
    if (!match().isGameStarted() || getCurHp() == m_agreedHp) return;
    match().isHost() ? tellHp() : health().follow(m_agreedHp);
}

void MultiPlayObject::tellHp() {
    const float before = std::exchange(m_agreedHp, getCurHp());
    Protocols::FightEvent::sendHPChanged(m_networkIndex, m_agreedHp, std::trunc(before));
    // The joiner's copy falls at this message, whatever took the last point.
    if (m_agreedHp <= 0) health().follow(m_agreedHp);
}

void MultiPlayObject::networkFightEvent(const Protocols::FightEventInfo& event) {
    using Kind = Protocols::FightEventInfo::Kind;
    if (event.kind == Kind::position) placeAt(event.x, event.y, event.faceDir);
    if (event.kind != Kind::hpChanged) return;
    m_agreedHp = event.newHp;
    health().follow(m_agreedHp);
}

}  // namespace Orvanta
