#pragma once

#include "modes/pve/raid/RaidHubScene.h"

namespace Orvanta {

// The hub of the team raids, with four gates.
class RaidMainScene : public RaidHubScene {
public:
    static Scene* createScene();
    static RaidMainScene* create() { return createObject<RaidMainScene>(); }
    void registerGuideEnv() override;

private:
    void _initEnterUI(int gate);
    static void _enterRaidPrefight(int gate);
};

}  // namespace Orvanta
