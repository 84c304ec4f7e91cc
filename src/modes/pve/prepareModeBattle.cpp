#include "modes/pve/prepareModeBattle.h"

#include "core/audio/AudioManager.h"
#include "core/layout/NodeHelpers.h"

namespace Orvanta {

StageGlobalInfoManager& prepareModeBattle(StageType mode) {
    StageGlobalInfoManager& session = *StageGlobalInfoManager::renew();
    // Who may come along depends on the mode.
    session.setStageType(mode);
    session.setRaidTmData(mode);
    AudioManager::getInstance()->stopBgSound();
    // The opening banner; its file stays loaded.
    loadArmature("UI/TowerFight/Kof.csb", "Kof");
    return session;
}

}  // namespace Orvanta
