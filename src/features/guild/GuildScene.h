#pragma once

#include "town/hub/UIWorldScene.h"

namespace Orvanta {

// The guild's hub.
class GuildScene : public UIWorldScene {
public:
    static Scene* createScene();
};

}  // namespace Orvanta
