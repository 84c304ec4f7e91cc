#include "battle/actors/LogicObject.h"

namespace Orvanta {

Rect LogicObject::getHitBox() {
    return NOT_BUILT("LogicObject::getHitBox");
}

}  // namespace Orvanta
