#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/layout/OVUIProtocol.h"
#include "features/characters/lists/RoleType.h"
#include "stages/StageType.h"

namespace Orvanta {

// The three places of a team; a tap on one chooses who stands there.
class ChooseRoleNode : public Node, public OVUIProtocol, public GuideHelper {
public:
    void initWithInfo(RoleType type, StageType stage, bool showsChangeButtons);
    void refreshBoxsByRecord();
    void setBoxTouchEnable(bool isEnabled);

    // After the record has taken the choice.
    std::function<void(int id, int slot, int replacedId, int otherSlot)> m_roleChangeCallback;
};

}  // namespace Orvanta
