#pragma once

#include "core/layout/OVUIProtocol.h"
#include "engine/ui/Widget.h"
#include "features/characters/lists/RoleType.h"

namespace Orvanta {

// A character, an aid or a formation entity as a row of a list.
class CharListItemNode : public Widget, public OVUIProtocol {
public:
    void initByInstanceId(int instanceId, RoleType type);
    void setIsChecked(bool isChecked);
};

}  // namespace Orvanta
