#include "battle/actors/hits/Blow.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/skills/SkillObject.h"

namespace Orvanta {
namespace {

float sizeFactorOf(const EntityObject& victim) {
    constexpr float kUsualArea = 10000;
    const Size size = victim.getHitBox().size;
    return std::clamp(kUsualArea / std::max(size.width * size.height, 1.0f), 0.2f, 1.5f);
}

}  // namespace

Blow::Blow(const SkillObject& skill, const EntityObject& victim, const Vec2& hitPos) : hitPos(hitPos) {
    if (const EntityObject* source = skill.getSourceEntityObject()) {
        sourceX = source->getPositionX();
        sourceHeight = source->getHitBox().size.height;
        sourceDir = source->getCurFaceDir();
    }
    const Respond* respond = skill.getBreakRespond();
    if (!respond) return;
    const float factor = sizeFactorOf(victim);
    distance = factor * respond->knockBackDis;
    height = factor * respond->knockFlyHeight;
    speedX = factor * respond->knockFlyVelocityX;
    inBreakTime = respond->inBreakTime;
    isIgnoreResist = respond->isIgnoreResist;
}

void Blow::throwUp(EntityObject& victim) const {
    const Rect box = victim.getHitBox();
    const bool isBehind = sourceDir == LogicDir::Left ? hitPos.x > box.getMaxX() : hitPos.x < box.getMinX();
    const float speed = (isBehind ? 0 : speedX * signOf(sourceDir)) * (drawUnit() * 0.49999994f + 0.8f);
    victim.tryFloatUpBehavior(height * (drawUnit() * 0.5f + 0.5f), speed);
}

}  // namespace Orvanta
