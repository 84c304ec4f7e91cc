#include "battle/actors/skills/SkillFlight.h"

#include <numbers>

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/motion/XLimits.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/world/model/BaseWorld.h"
#include "battle/world/model/PhysicWorld.h"
#include "core/base/GeometryHelpers.h"

namespace Orvanta {
namespace {

using Damage = SkillKinds::Damage;
using Path = SkillKinds::Path;
using Place = SkillKinds::Place;

constexpr float kPi = std::numbers::pi_v<float>;
// In each frame.
constexpr float kMaxTurnAngle = 3 * kPi / 180;

}  // namespace

void SkillFlight::start() {
    const EntityObject& source = *m_skill.getSourceEntityObject();
    entBase = source.getPosition();
    m_savedAnchorPoint = source.getMainRender()->getAnchorPoint();
    if (m_skill.getKinds().send == SkillKinds::Send::self)
        m_position = entBase;
    else
        setPosition({-1000, -1000});
}

void SkillFlight::setPosition(const Vec2& position) {
    const Vec2 way = position - m_position;
    m_position = position;
    EntityObject* source = m_skill.getSourceEntityObject();
    if (!source) return;
    if (const BaseWorld* world = worldOf(*source)) {
        m_landHeight = world->getLandHeight(XLimits::ofMap(*world).clamp(position.x));
        if (m_skill.getObjInfo().isFixGround) m_position.y = m_landHeight;
    }
    if (m_skill.getKinds().send == SkillKinds::Send::self && m_skill.isInCastStage())
        source->setPosition(source->getStoredPosition() + way);
}

Vec2 SkillFlight::besideOf(const Vec2& base) const {
    const CollisionInfo& box = m_skill.getObjInfo().check.collision;
    return base + Vec2(box.posX * signOf(m_skill.getDirect()), box.posY);
}

void SkillFlight::placeAtCast() {
    const EntityObject& source = *m_skill.getSourceEntityObject();
    const SkillObjInfo& info = m_skill.getObjInfo();
    switch (m_skill.getKinds().place) {
        case Place::selfPos:
            return setPosition(besideOf(source.getPosition()));
        case Place::customPos:
            return setPosition(source.getArRelationPosOnWorld(
                info.check.collision.posX, info.check.collision.posY,
                info.isAutoScaleStartPosByEntity ? LogicDir::None : m_skill.getDirect()));
        case Place::parentPos:
            return setPosition(parentPos);
        case Place::absEntBasePos:
            if (parentEntBase) setPosition(besideOf(*parentEntBase));
            return;
        case Place::other:
            return;
    }
}

void SkillFlight::update(float dt) {
    switch (m_skill.getKinds().path) {
        case Path::boundingBox:
            return setPosition({m_skill.getSourceEntityObject()->getPosition().x, 0});
        case Path::selfPos:
            return followSource();
        case Path::line:
            return flyInLine(dt);
        case Path::curve:
            return flyInCurve(dt);
        case Path::tranceLine:
            setPosition(m_position + speed * dt);
            turnToTarget();
            return pointAhead();
        case Path::other:
            return setPosition(m_position + speed * dt);
    }
}

void SkillFlight::followSource() {
    if (m_skill.getIsObjEnd()) return;
    const CollisionInfo& box = m_skill.getObjInfo().check.collision;
    const Vec2 offset = m_skill.getKinds().place == Place::selfPos ? Vec2(box.posX, box.posY) : Vec2();
    setPosition(m_skill.getSourceEntityObject()->getPosition() + offset);
}

void SkillFlight::flyInLine(float dt) {
    const CheckType& path = m_skill.getObjInfo().check;
    const auto swayed = [this, &path](float seconds) {
        return Vec2(speed.x * std::cos(path.wx * seconds), speed.y * std::cos(path.wy * seconds));
    };
    setPosition(m_position + swayed(m_skill.getDurationTime()) * dt);
    speed = swayed(m_skill.getFlyTime());
}

void SkillFlight::flyInCurve(float dt) {
    setPosition(m_position + speed * dt);
    PhysicWorld::getInstance()->getNewSpeed(speed.x, speed.y, dt);
    if (m_position.y <= m_landHeight && speed.y < 0) return land();
    const Damage damage = m_skill.getKinds().damage;
    if (damage == Damage::knockFly)
        spinSource(dt);
    else if (damage == Damage::knockBack)
        rotation = 0;
    else
        pointAhead();
}

void SkillFlight::land() {
    setPosition({m_position.x, m_landHeight});
    m_skill.onHitGround();
    if (m_skill.getKinds().damage != Damage::knockFly) return;
    rightSource();
    EntityObject& source = *m_skill.getSourceEntityObject();
    if (source.getCurHp() > 0) source.getMainRender()->stop();
}

void SkillFlight::rightSource() {
    if (!std::exchange(m_isSpinning, false)) return;
    EntityObject& source = *m_skill.getSourceEntityObject();
    source.setRotate(0);
    source.getMainRender()->setAnchorPoint(m_savedAnchorPoint);
}

void SkillFlight::spinSource(float dt) {
    constexpr float kFlat = 270;
    EntityObject& source = *m_skill.getSourceEntityObject();
    const bool isLanding = std::fabs(m_position.y - m_landHeight) < 10 && speed.y < 0;
    rotation = !isLanding ? rotation + rotateSpeed * dt : source.getCurHp() < 0 ? 0 : kFlat;
    source.getMainRender()->setAnchorPoint({0.5f, 0.5f});
    source.setRotate(rotation);
    m_isSpinning = true;
}

void SkillFlight::turnToTarget() {
    const EntityObject* target = m_skill.getTargetEntity();
    const Vec2 way = target ? target->getCenter() - m_position : Vec2();
    if (way.length() <= 1) return;
    const float toTarget = std::remainder(way.angle() - speed.angle(), 2 * kPi);
    if (std::fabs(toTarget) <= kMaxTurnAngle) return;
    const float angle = speed.angle() + std::copysign(kMaxTurnAngle, toTarget);
    speed = Vec2(std::cos(angle), std::sin(angle)) * speed.length();
}

void SkillFlight::pointAhead() {
    rotation = getAngleOfVec(-speed.x, speed.y) + (m_skill.getDirect() == LogicDir::Left ? 180.0f : 0.0f);
}

}  // namespace Orvanta
