#include "town/hub/MainTownScene.h"

#include "stages/UnbuiltScene.h"

namespace Orvanta {

Scene* MainTownScene::createScene() {
    NOT_BUILT("MainTownScene::createScene");
    return UnbuiltScene::createScene("zhucheng");
}

void MainTownScene::releaseSelf() {
    NOT_BUILT("MainTownScene::releaseSelf");
}

void TownNavigators::showDayMissionLayer(const std::string&) {
    NOT_BUILT("MainTownScene::showDayMissionLayer");
}

void TownNavigators::showSpecialRaidPreFightUI(bool) {
    NOT_BUILT("MainTownScene::showSpecialRaidPreFightUI");
}

void TownNavigators::jumpToThisSceneShowDayMissionLayer(const std::string&) {
    NOT_BUILT("MainTownScene::jumpToThisSceneShowDayMissionLayer");
}

void TownNavigators::enterStageChoose(const std::function<void()>&, int) {
    NOT_BUILT("MainTownScene::enterStageChoose");
}

void TownNavigators::showArenaPvpUI() {
    NOT_BUILT("MainTownScene::showArenaPvpUI");
}

void TownNavigators::showGuildUI() {
    NOT_BUILT("MainTownScene::showGuildUI");
}

void TownNavigators::showTiantiUI(const std::string&) {
    NOT_BUILT("MainTownScene::showTiantiUI");
}

void TownNavigators::showForgeUIAndNavTo(int) {
    NOT_BUILT("MainTownScene::showForgeUIAndNavTo");
}

void TownNavigators::showEquipLayer() {
    NOT_BUILT("MainTownScene::showEquipLayer");
}

void TownNavigators::showActivityLayer(int) {
    NOT_BUILT("MainTownScene::showActivityLayer");
}

}  // namespace Orvanta
