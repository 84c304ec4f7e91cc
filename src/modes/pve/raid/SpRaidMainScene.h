#pragma once

#include "modes/pve/raid/RaidHubScene.h"

namespace Orvanta {

struct TrialMode;

// The hub of the trials: four places for copper and four for experience.
class SpRaidMainScene : public RaidHubScene {
public:
    static Scene* createScene();
    static SpRaidMainScene* create() { return createObject<SpRaidMainScene>(); }
    void registerGuideEnv() override;

private:
    void _initEnterUI(bool isExp, int index);
    void _enterSpRaidPrefight(bool isExp, int index);
};

}  // namespace Orvanta
