#include "player/money/ExpShortage.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/start/ModeFlags.h"
#include "config/ConfigDataManager.h"
#include "core/base/CallLater.h"
#include "core/windows/FrontWindow.h"
#include "core/windows/PopupZOrder.h"
#include "features/shop/offers/notices/CommonSkipLayer.h"
#include "features/shop/offers/notices/NoExpSkipLayer.h"
#include "modes/pve/PveMainScene.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "server/functions/WebServersRaids.h"
#include "town/hub/MainTownScene.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"
#include "town/navigation/UnlockNoticeLayer.h"

namespace Orvanta {
namespace {

constexpr const char* kHeroWindow = "EquipLayer";

bool isSpecialRaidOpen() {
    return isDebugMode || GameRecord::getInstance()->getFuncIsUnlock(FuncUIType::SpecialRaid);
}

// Runs the way there, or tells how the special raid unlocks.
void goToSpecialRaid(const std::function<void()>& way) {
    if (isSpecialRaidOpen()) return way();
    showWindow(UnlockNoticeLayer::create(FuncUIType::SpecialRaid));
}

void returnToWindow(const std::string& source) {
    if (source == kHeroWindow) MainTownSceneRestoreUIStack::getInstance()->storeUI(kHeroWindow);
}

void showDayMissionsOfTown() {
    MainTownScene::jumpToThisSceneShowDayMissionLayer("SectionUI");
}

void enterSpecialRaid() {
    WebServersRaids::getRaidStageNameMap(ifStillHere([](bool) {
        PveMainScene::jumpToThisScene(PVE_LILIAN_TAG);
        logEnterSpRaidPage("showNoExpStorageAlertInSectionUI");
    }));
}

}  // namespace

void showNoExpStorageAlertInMainUI(const std::string& source) {
    NoExpSkipLayer* prompt = NoExpSkipLayer::create(false);
    if (!prompt) return;
    prompt->onSkipBuy = [source] {
        ModuleUI::popWindowAtOnce();
        MainTownScene::showDayMissionLayer(source);
        returnToWindow(source);
    };
    prompt->onSkipStage = [source] {
        goToSpecialRaid([source] {
            MainTownScene::showSpecialRaidPreFightUI(false);
            returnToWindow(source);
        });
    };
    showWindow(prompt, kPopupZOrder);
}

void showNoExpStorageAlertInSectionUI(int neededLevel) {
    NoExpSkipLayer* prompt = NoExpSkipLayer::create(true);
    if (!prompt) return;
    prompt->onSkipBuy = showDayMissionsOfTown;
    prompt->onSkipStage = [] { goToSpecialRaid(enterSpecialRaid); };
    if (GameRecord::getUserLevel() < neededLevel)
        prompt->setLevelTip(GameRecord::getUserLevel(), neededLevel);
    showWindow(prompt, kPopupZOrder);
}

void showNoExpStorageAlertInLilianUI(int neededLevel) {
    NoExpSkipLayer* prompt = NoExpSkipLayer::create(true);
    if (!prompt) return;
    prompt->onSkipBuy = showDayMissionsOfTown;
    prompt->onSkipStage = [prompt] { prompt->closeIfOnTop(); };
    prompt->setLevelTip(GameRecord::getUserLevel(), neededLevel);
    showWindow(prompt, kPopupZOrder);
}

void showStageLinkAlert(FuncUIType type) {
    int remaining = 0;
    const int stage = ConfigDataManager::getInstance()->getFuncUnlockStageIdx(type, remaining);
    if (stage < 0) return;
    CommonSkipLayer* prompt = CommonSkipLayer::create(FuncSkipType::Stage);
    if (!prompt) return;
    prompt->setTipLabel(StageRecordManager::getInstance()->getMaxUnlockStageIdx(), stage);
    prompt->onSkip = [] {
        MainTownScene* town = MainTownScene::getSelf();
        if (!town) return;
        runAfter(*town, 0.5f, [town] { town->enterStageChoose(nullptr, -1); });
    };
    showWindow(prompt, 3000);
}

}  // namespace Orvanta
