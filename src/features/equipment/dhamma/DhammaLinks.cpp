/*
 * Opens the windows that lead away from the dhamma window and sets what their buttons do. The
 * callbacks run later, when a link is chosen; those that navigate directly first close the given
 * number of windows.
 */
#include "features/equipment/dhamma/DhammaLinks.h"

#include "app/Navigation.h"
#include "app/platform/analytics/PageEvents.h"
#include "core/windows/PopupZOrder.h"
#include "features/items/ItemReverseLinkUI.h"
#include "features/shop/offers/notices/GotoLevelUpHintLayer.h"
#include "record/GameRecord.h"
#include "stages/modes/TravelMainScene.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"
#include "town/navigation/goToTrials.h"

namespace Orvanta {
namespace {

constexpr char kWindowName[] = "DhammaUI";

// Takes windows off one by one from the top; a count of 0 closes none.
void closeWindows(int count) {
    for (int window = 0; window < count; ++window) ModuleUI::popWindowAtOnce();
}

}  // namespace

void showWhereToGetMaterial(const std::string& itemId, int count, GuideHelper* guide, int windowsBelow) {
    ItemReverseLinkUI* links = ItemReverseLinkUI::create();
    if (!links) return;
    links->setItemInfo(itemId, -1);
    links->addStageDirectByItemId(itemId, count);
    links->addGachaDirect();
    // The count is captured by value, as the callback outlives this call. The windows go before
    // the navigation, and the name is stored last so that the town can restore the window.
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
    // Closes nothing here; goToTrials gets the name of the dhamma window instead.
    hint->onTrial = [] { goToTrials(kWindowName); };
    hint->setLevelTip(GameRecord::getUserLevel(), unlockLevel);
    hint->disableLilianIfNeed();
    showWindow(hint, kPopupZOrder);
}

}  // namespace Orvanta
