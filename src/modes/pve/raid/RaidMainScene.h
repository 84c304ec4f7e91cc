#pragma once

#include "town/hub/UIWorldScene.h"

namespace Orvanta {

// The hub of the team raids.
class RaidMainScene : public UIWorldScene {
public:
    static Scene* createScene();
};

}  // namespace Orvanta
