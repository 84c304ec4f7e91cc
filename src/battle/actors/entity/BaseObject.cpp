#include "battle/actors/entity/BaseObject.h"

#include "engine/actions/Actions.h"

namespace Orvanta {

void BaseObject::move(const Vec2& delta, float duration) {
    runAction(actions::moveBy(duration, delta));
}

void BaseObject::dropItem(const std::string&, DropItemEffect, bool) {
    NOT_BUILT("BaseObject::dropItem");
}

void BaseObject::talk(const std::string&, float, float, float, float, float) {
    NOT_BUILT("BaseObject::talk");
}

Vec2 BaseObject::getCenter() const {
    const Rect box = getBoundingBox();
    return {box.getMidX(), box.getMidY()};
}

}  // namespace Orvanta
