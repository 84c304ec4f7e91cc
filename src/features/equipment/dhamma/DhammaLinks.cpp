#include "features/equipment/dhamma/DhammaLinks.h"

#include "app/Navigation.h"
#include "app/platform/analytics/PageEvents.h"
#include "features/items/ItemReverseLinkUI.h"
#include "features/shop/offers/notices/GotoLevelUpHintLayer.h"
#include "modes/pve/PveMainScene.h"
#include "record/GameRecord.h"
#include "server/WebServers.h"
#include "stages/modes/TravelMainScene.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"
#include "town/navigation/UnlockNoticeLayer.h"
#include "town/navigation/WindowOpening.h"

namespace Orvanta {
namespace {

constexpr char kWindowName[] = "DhammaUI";

void closeWindows(int count) {
    for (int window = 0; window < count; ++window) ModuleUI::popWindowAtOnce();
}

void goToTrial() {
    if (!UnlockNoticeLayer::admits(FuncUIType::SpecialRaid)) return;
    beginScreenWait();
    WebServers::getRaidStageNameMap([](bool isOk) {
        endScreenWait();
        if (!isOk) return;
        closeWindows(2);
        PveMainScene::jumpToThisScene(PVE_LILIAN_TAG);
        logEnterSpRaidPage(kWindowName);
    });
}

}  // namespace

void showWhereToGetMaterial(const std::string& itemId, int count, GuideHelper* guide, int windowsBelow) {
    ItemReverseLinkUI* links = ItemReverseLinkUI::create();
    if (!links) return;
    links->setItemInfo(itemId, -1);
    links->addStageDirectByItemId(itemId, count);
    links->addGachaDirect();
    links->m_navigationCallback = [windowsBelow](const std::string& target) {
        closeWindows(windowsBelow);
        navigationFromMainTo(target, kWindowName);
        MainTownSceneRestoreUIStack::getInstance()->storeUI(kWindowName);
    };
    links->attachToGuideParent(guide);
    showWindow(links);
    logEnterDhammaReversePage(itemId);
}

void showUpgradeTeamLevelLayer(int unlockLevel) {
    GotoLevelUpHintLayer* hint = GotoLevelUpHintLayer::create();
    if (!hint) return;
    hint->onAdventure = [] {
        closeWindows(2);
        TravelMainScene::jumpToThisScene();
    };
    hint->onStory = [] {
        closeWindows(2);
        navigationFromMainTo("normal_lvl", "navigation");
    };
    hint->onTrial = goToTrial;
    hint->setLevelTip(GameRecord::getUserLevel(), unlockLevel);
    hint->disableLilianIfNeed();
    showWindow(hint, 1500);
}

}  // namespace Orvanta
