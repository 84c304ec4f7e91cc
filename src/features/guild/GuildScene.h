#pragma once

#include <optional>
#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/FrontWindow.h"
#include "features/guild/ObservesGuild.h"
#include "features/guild/tabs/GuildTab.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {

// The guild's hub: its buildings open the guild's functions.
class GuildScene : public ObservesGuild<UIWorldScene>, public GuideHelper {
public:
    static GuildScene* create() { return createObject<GuildScene>(); }
    static Scene* createScene();
    // `from` is the window that leads here.
    static void jumpToThisScene(const std::string& from);
    static void jumpToThisSceneAndShowBossUI(const std::string& from);

    // What a tap on its buildings opens.
    static void showHangup() { showGuildUI(GuildTab::hangup); }
    static void showMemberInfo() { showGuildUI(GuildTab::members); }
    static void showBuild() { showGuildUI(GuildTab::buildings); }
    static void showDonateFromEnvTouch();
    static void showShop();
    static void showPvp();
    static void showBoss();
    // Once the guild is loaded anew.
    static void showGuildUI(GuildTab tab);
    // For who has no guild any more.
    static void returnToTown();

    GuildScene();
    ~GuildScene() override;

    bool init() override;
    void onExit() override;
    void createOfflinePlayer() override {}
    void registerGuideEnv() override;

    void OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, Text error) override;
    void OBS_OnExitGuild(bool isOk, Text error) override;
    void OBS_OnKicked() override { returnToTown(); }

    static inline GuildScene* s_self = nullptr;

private:
    struct Entry;
    struct PendingTab {
        GuildTab tab;
        FrontWindow asker;
    };

    static void _showGuildUI(GuildTab tab);
    void listenForTutorialKey();
    void bindEnvEntry(const Entry& entry);

    std::optional<PendingTab> m_pendingTab;
};

}  // namespace Orvanta
