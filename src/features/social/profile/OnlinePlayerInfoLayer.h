#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct OnlineFakePlayerInfo;

// Another player's card.
class OnlinePlayerInfoLayer : public ModuleUI {
public:
    static OnlinePlayerInfoLayer* create(const OnlineFakePlayerInfo& player) {
        return createObject<OnlinePlayerInfoLayer>(player);
    }
    using ModuleUI::init;
    bool init(const OnlineFakePlayerInfo& player);
};

}  // namespace Orvanta
