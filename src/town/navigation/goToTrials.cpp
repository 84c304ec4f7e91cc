/*
 * Leads from a hint to the trials scene, provided the function is unlocked and the server's stage
 * names arrive.
 */
#include "town/navigation/goToTrials.h"

#include "app/platform/analytics/PageEvents.h"
#include "modes/pve/PveMainScene.h"
#include "server/functions/WebServersRaids.h"
#include "server/transport/ScreenWait.h"
#include "town/navigation/UnlockNoticeLayer.h"

namespace Orvanta {

void goToTrials(const std::string& from) {
    if (!UnlockNoticeLayer::admits(FuncUIType::SpecialRaid)) return;
    WebServersRaids::getRaidStageNameMap([wait = ScreenWait(), from](bool isOk) {
        // A failed request leaves both windows open, since they close only after this check.
        if (!isOk) return;
        ModuleUI::popWindowAtOnce();
        ModuleUI::popWindowAtOnce();
        PveMainScene::jumpToThisScene(PVE_LILIAN_TAG);
        logEnterSpRaidPage(from);
    });
}

}  // namespace Orvanta
