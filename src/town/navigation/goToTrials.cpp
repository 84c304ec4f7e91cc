#include "town/navigation/goToTrials.h"

#include "app/platform/analytics/PageEvents.h"
#include "modes/pve/PveMainScene.h"
#include "server/features/WebServersRaids.h"
#include "server/transport/WebServerWaitUI.h"
#include "town/navigation/UnlockNoticeLayer.h"
#include "town/navigation/WindowOpening.h"

namespace Orvanta {

void goToTrials(const std::string& from) {
    if (!UnlockNoticeLayer::admits(FuncUIType::SpecialRaid)) return;
    beginScreenWait();
    WebServersRaids::getRaidStageNameMap([from](bool isOk) {
        endScreenWait();
        if (!isOk) return;
        ModuleUI::popWindowAtOnce();
        ModuleUI::popWindowAtOnce();
        PveMainScene::jumpToThisScene(PVE_LILIAN_TAG);
        logEnterSpRaidPage(from);
    });
}

}  // namespace Orvanta
