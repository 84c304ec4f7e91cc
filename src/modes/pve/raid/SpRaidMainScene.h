#pragma once

#include "town/hub/UIWorldScene.h"

namespace Orvanta {

// The hub of the trials.
class SpRaidMainScene : public UIWorldScene {
public:
    static Scene* createScene();
};

}  // namespace Orvanta
