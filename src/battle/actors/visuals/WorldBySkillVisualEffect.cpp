/*
 * Shows a skill object's effect in the road layer of the current world. The constructor sets
 * layer, size, order, side and place once; later updates matter only for the position type
 * World_bySkill, which moves with the object, turns with it on some paths, and ends when the
 * object has no flight effect to show. The skill object is held by reference, so it must outlive
 * the effect's updates.
 */
#include "battle/actors/visuals/WorldBySkillVisualEffect.h"

#include "battle/actors/skills/SkillObject.h"
#include "battle/actors/visuals/NormalVisualEffectRender.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/scene/GameFrame.h"

namespace Orvanta {
namespace {

constexpr float kOnGroundZOrder = -501;
constexpr float kInFlightZOrder = 590;

bool turnsInFlight(const std::string& pathType) {
    return pathType == "curve" || pathType == "trance_line" || pathType == "trance_curve";
}

}  // namespace

WorldBySkillVisualEffect::WorldBySkillVisualEffect(const VisualEffectPosDesc& posDesc,
                                                   const SkillObject& skill)
    : VisualEffect(posDesc, std::make_unique<NormalVisualEffectRender>(posDesc)),
      m_skill(skill),
      m_follows(posDesc.PositionType == "World_bySkill"),
      m_turns(turnsInFlight(skill.getObjInfo().check.pathType)) {
    if (const GameWorld* world = GameFrame::currentWorld())
        m_layer = world->getRender()->getLayer(kRoadLayer);
    picture().addToParent(m_layer);
    const Vec2 scale = getScaleOfCaster();
    // Only the size comes from the caster. The side is set by setDirect below, and a negative
    // scale here would mirror the picture too.
    picture().setBaseScale(posDesc.ScaleX * std::abs(scale.x), posDesc.ScaleY * std::abs(scale.y));
    picture().setZOrder(skill.getSourceZOrder() + posDesc.relativeZOrder);
    picture().setDirect(signOf(skill.getDirect()));
    place();
}

void WorldBySkillVisualEffect::showEffect() {
    VisualEffect::showEffect();
    setGlobalZOrder(getPosDesc().isGroundEffect ? kOnGroundZOrder : kInFlightZOrder);
}

void WorldBySkillVisualEffect::_update(float) {
    if (!m_follows) return;
    place();
    if (m_turns) picture().setRotation(m_skill.getRotation());
    // The effect is placed before this test, so it ends at the object's latest position.
    if (!m_skill.hasFlyEffectShow()) end();
}

NormalVisualEffectRender& WorldBySkillVisualEffect::picture() const {
    return static_cast<NormalVisualEffectRender&>(render());
}

Vec2 WorldBySkillVisualEffect::getScaleOfCaster() const {
    if (!getPosDesc().isAutoScaleOffsetByEntity) return {1, 1};
    const std::string& entityType = m_skill.getObjInfo().entityType;
    if (entityType == "sourceEntity") return m_skill.getSourceScale();
    return entityType == "grabEntity" ? m_skill.getGrabScale() : Vec2(1, 1);
}

// Who faces left has a negative scale, which must not mirror the offset a second time.
void WorldBySkillVisualEffect::place() {
    // Facing left with a scale of -1.5 and an OffsetX of 20 gives 1.5 * -1 * 20 = -30, to the
    // left; the raw scale would give +30.
    const Vec2 scale = getScaleOfCaster();
    setPosition(m_skill.getPosition() +
                Vec2(std::abs(scale.x) * signOf(m_skill.getDirect()) * getPosDesc().OffsetX,
                     scale.y * getPosDesc().OffsetY));
}

}  // namespace Orvanta
