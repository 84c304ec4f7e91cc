#include "features/guild/GuildScene.h"

namespace Orvanta {

Scene* GuildScene::createScene() {
    return NOT_BUILT("GuildScene::createScene");
}

void GuildScene::showHangup() {
    NOT_BUILT("GuildScene::showHangup");
}

void GuildScene::showShop() {
    NOT_BUILT("GuildScene::showShop");
}

void GuildScene::showDonateFromEnvTouch() {
    NOT_BUILT("GuildScene::showDonateFromEnvTouch");
}

void GuildScene::showMemberInfo() {
    NOT_BUILT("GuildScene::showMemberInfo");
}

void GuildScene::showPvp() {
    NOT_BUILT("GuildScene::showPvp");
}

void GuildScene::showBuild() {
    NOT_BUILT("GuildScene::showBuild");
}

void GuildScene::showBoss() {
    NOT_BUILT("GuildScene::showBoss");
}

}  // namespace Orvanta
