#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Announces a friendship set that the player has just completed.
class CharFriendshipEffTipLayer : public ModuleUI {
public:
    // Opens for the next set that waits; false when none does.
    static bool persentUnshowActivedSet();
};

}  // namespace Orvanta
