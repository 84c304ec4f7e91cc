#pragma once

namespace Orvanta {

class EntityObject;

enum class DamageNumberKind { plain, critical, recovery };

// The number flies up from the fighter's body, or from the point when it has no main bone.
void showDamageNumber(EntityObject& entity, int value, DamageNumberKind kind, const Vec2& position);

}  // namespace Orvanta
