#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace engine {
class TextField;
}

namespace Orvanta {

class SlideUINew;

// Founds a guild: its name and its badge. The list of guilds hears the outcome.
class GuildCreateUI : public ModuleUI, public GuideHelper {
public:
    static GuildCreateUI* create() { return createObject<GuildCreateUI>(); }

    bool init() override;
    void update(float dt) override;
    void onCreateBtnClicked();

private:
    void prepareNameField();
    void addBadges(Node& place);

    TextField* m_name = nullptr;
    SlideUINew* m_badges = nullptr;
    // Around the chosen badge.
    Node* m_badgeFrame = nullptr;
    std::string m_icon = "1";
    int m_cost = 0;
};

// Its button leads into the new guild.
void showGuildCreateSuccessUI();

}  // namespace Orvanta
