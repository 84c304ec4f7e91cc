#pragma once

#include "core/layout/OVUIProtocol.h"
#include "engine/ui/Widget.h"

namespace Orvanta {

class ItemBoxWithText;

// A character, an aid or an item as a cell of a `RoleScorllView`.
class RoleItemNode : public Widget, public OVUIProtocol {
public:
    ItemBoxWithText* m_icon = nullptr;
};

}  // namespace Orvanta
