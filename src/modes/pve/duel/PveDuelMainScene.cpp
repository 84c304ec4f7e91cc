/*
 * Leads callers to the hub with PVE_LUNJIAN_TAB chosen for them.
 */
#include "modes/pve/duel/PveDuelMainScene.h"

#include "modes/pve/PveMainScene.h"

namespace Orvanta {

void PveDuelMainScene::jumpToThisScene() {
    PveMainScene::jumpToThisScene(PVE_LUNJIAN_TAB);
}

}  // namespace Orvanta
