#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The end of a wanted mission.
class WantedResultLayer : public ModuleUI {
public:
    static WantedResultLayer* create(bool isWin) { return createObject<WantedResultLayer>(isWin); }
    using ModuleUI::init;
    bool init(bool isWin);
};

}  // namespace Orvanta
