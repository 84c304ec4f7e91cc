#pragma once

namespace Orvanta {

class EntityObject;
class SkillObject;

// What a skill object does to whom it reaches: all of its responds, in their order.
void applyResponds(SkillObject& skill, EntityObject& target, const Vec2& hitPos, const Vec2& hitDir);

// The shakes and slow motions that come with its cast.
void applyCastResponds(SkillObject& skill);

}  // namespace Orvanta
