#include "features/characters/lists/ChooseRoleNode.h"

namespace Orvanta {

void ChooseRoleNode::initWithInfo(RoleType, StageType, bool) {
    NOT_BUILT("ChooseRoleNode::initWithInfo");
}

void ChooseRoleNode::refreshBoxsByRecord() {
    NOT_BUILT("ChooseRoleNode::refreshBoxsByRecord");
}

void ChooseRoleNode::setBoxTouchEnable(bool) {
    NOT_BUILT("ChooseRoleNode::setBoxTouchEnable");
}

}  // namespace Orvanta
