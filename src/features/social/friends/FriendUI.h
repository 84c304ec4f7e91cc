#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The player's friends.
class FriendUI : public ModuleUI {
public:
    static FriendUI* create() { return createObject<FriendUI>(); }
    bool init() override;
};

}  // namespace Orvanta
