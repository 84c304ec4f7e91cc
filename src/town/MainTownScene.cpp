/*
 * Each method hands its own qualified name to NOT_BUILT and does nothing else. The parameters stay
 * unnamed because no body reads them, neither the window that asks nor the tab, the chapter or the
 * callback. getSelf is the one method that returns something, so what NOT_BUILT yields there has
 * to convert to a pointer to the scene.
 */
#include "town/MainTownScene.h"

namespace Orvanta {

MainTownScene* MainTownScene::getSelf() {
    return NOT_BUILT("MainTownScene::getSelf");
}

void MainTownScene::releaseSelf() {
    NOT_BUILT("MainTownScene::releaseSelf");
}

void MainTownScene::showDayMissionLayer(const std::string&) {
    NOT_BUILT("MainTownScene::showDayMissionLayer");
}

void MainTownScene::showSpecialRaidPreFightUI(bool) {
    NOT_BUILT("MainTownScene::showSpecialRaidPreFightUI");
}

void MainTownScene::jumpToThisSceneShowDayMissionLayer(const std::string&) {
    NOT_BUILT("MainTownScene::jumpToThisSceneShowDayMissionLayer");
}

void MainTownScene::enterStageChoose(const std::function<void()>&, int) {
    NOT_BUILT("MainTownScene::enterStageChoose");
}

void MainTownScene::showArenaPvpUI() {
    NOT_BUILT("MainTownScene::showArenaPvpUI");
}

void MainTownScene::showGuildUI() {
    NOT_BUILT("MainTownScene::showGuildUI");
}

void MainTownScene::showTiantiUI(const std::string&) {
    NOT_BUILT("MainTownScene::showTiantiUI");
}

void MainTownScene::showForgeUIAndNavTo(int) {
    NOT_BUILT("MainTownScene::showForgeUIAndNavTo");
}

void MainTownScene::showEquipLayer() {
    NOT_BUILT("MainTownScene::showEquipLayer");
}

void MainTownScene::showActivityLayer(int) {
    NOT_BUILT("MainTownScene::showActivityLayer");
}

}  // namespace Orvanta
