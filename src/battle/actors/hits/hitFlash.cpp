#include "battle/actors/hits/hitFlash.h"

#include <numbers>

#include "battle/actors/entity/Surroundings.h"
#include "engine/scene/Node.h"

namespace Orvanta {

Node* showHitFlash(Node& parent, HitVisualType kind, const Vec2& direction, bool isBig, float globalZOrder) {
    if (kind != HitVisualType::Strike && kind != HitVisualType::Thump) return nullptr;
    const char* movement = kind == HitVisualType::Strike ? "eff_passive_strike" : "eff_passive_thump";
    Node* flash = showFlash(parent, "eff_passive_strike", movement, globalZOrder);
    if (!flash) return nullptr;
    flash->setScale(isBig ? 1.5f : 1);
    flash->setRotation(direction.angle() * 180 / std::numbers::pi_v<float>);
    return flash;
}

}  // namespace Orvanta
