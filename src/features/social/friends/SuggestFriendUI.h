#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Players whom the server suggests as friends.
class SuggestFriendUI : public ModuleUI {
public:
    static SuggestFriendUI* create() { return createObject<SuggestFriendUI>(); }
    bool init() override;
    void updateData();
};

}  // namespace Orvanta
