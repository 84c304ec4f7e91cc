#pragma once

#include <array>
#include <optional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/guild/ObservesGuild.h"
#include "features/guild/tabs/GuildTab.h"

namespace engine {
class Button;
}

namespace Orvanta {

class GuildMainTabFrame;

// The window of the player's guild. A tab is built when it is first shown.
class GuildMainUI : public ObservesGuild<ModuleUI>, public GuideHelper {
public:
    static GuildMainUI* create() { return createObject<GuildMainUI>(); }

    bool init() override;
    void onEnter() override;
    void registerNeedToGuideNode() override;

    void switchTab(GuildTab tab);
    // Leads to the donations. With a guild level above 0 it tells that this one is needed.
    ModuleUI* showNotEnoughGuildCoinUI(int unlockLevel);

    // The tabs are built anew.
    void OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, Text error) override;
    void OBS_OnExitGuild(bool isOk, Text error) override;
    void OBS_OnKicked() override { closeIfOnTop(); }

private:
    struct GuildMainTabData {
        GuildMainTabFrame* node = nullptr;
        Button* button = nullptr;
        GuildMainTabFrame* (*create)() = nullptr;
    };

    void bindTab(GuildTab tab, GuildMainTabFrame* (*create)());
    void markShown(const GuildMainTabData& shown);
    void close();

    std::array<GuildMainTabData, 7> m_tabs;
    std::optional<GuildTab> m_shownTab;
    Node* m_attachNode = nullptr;
    Button* m_closeBtn = nullptr;
};

}  // namespace Orvanta
