#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The end of a team raid or a trial.
class RaidResultLayer : public ModuleUI {
public:
    static RaidResultLayer* create(bool isWin, bool isTrial) { return createObject<RaidResultLayer>(isWin, isTrial); }
    using ModuleUI::init;
    bool init(bool isWin, bool isTrial);
};

}  // namespace Orvanta
