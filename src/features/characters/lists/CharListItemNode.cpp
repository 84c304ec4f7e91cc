#include "features/characters/lists/CharListItemNode.h"

namespace Orvanta {

void CharListItemNode::initByInstanceId(int, RoleType) {
    NOT_BUILT("CharListItemNode::initByInstanceId");
}

void CharListItemNode::setIsChecked(bool) {
    NOT_BUILT("CharListItemNode::setIsChecked");
}

}  // namespace Orvanta
