#include "battle/actors/EntityObject.h"

namespace Orvanta {

void EntityObject::tryAttackBehavior(const std::string&, LogicObject*) {
    NOT_BUILT("EntityObject::tryAttackBehavior");
}

void EntityObject::attachAEffect(SkillEffect*) {
    NOT_BUILT("EntityObject::attachAEffect");
}

}  // namespace Orvanta
