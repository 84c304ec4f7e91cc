#pragma once

#include "town/hub/UIWorldScene.h"

namespace Orvanta {

// The guild's hub.
class GuildScene : public UIWorldScene {
public:
    static Scene* createScene();
    static void jumpToThisSceneAndShowBossUI(const std::string& from);

    // What a tap on its buildings opens.
    static void showHangup();
    static void showShop();
    static void showDonateFromEnvTouch();
    static void showMemberInfo();
    static void showPvp();
    static void showBuild();
    static void showBoss();
};

}  // namespace Orvanta
