/*
 * Fills the result window of a won soul pillage from the rewards the soul manager holds, and
 * starts the success sound once that has worked.
 */
#include "features/companions/souls/ui/SoulPillageResultLayer.h"

#include "core/audio/AudioManager.h"
#include "features/companions/souls/SoulMgr.h"

namespace Orvanta {

bool SoulPillageResultLayer::init(bool) {
    if (!initPillage("UI/Soul/SoulPillageResultLayer.csb", SoulMgr::getInstance()->getPillageTmpRewards(),
                     "Get_SoulPillageCoin"))
        return false;
    AudioManager::getInstance()->playBgSound("stageSuccessed", true, true);
    return true;
}

}  // namespace Orvanta
