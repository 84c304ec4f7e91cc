#pragma once

#include "features/guild/ObservesGuild.h"
#include "features/guild/tabs/GuildMainTabFrame.h"

namespace engine {
class Armature;
}

namespace Orvanta {

// Copper or gold for the guild, a few times a day.
class GuildDonateTab : public ObservesGuild<GuildMainTabFrame> {
public:
    static GuildDonateTab* create() { return createObject<GuildDonateTab>(); }

    bool init() override;
    void onSwitchTo() override { refreshData(); }
    bool followGuild() override {
        refreshData();
        return true;
    }
    void refreshData();

    void OBS_OnDonate(int result, Text error, int coins) override;

private:
    void onThanksEnded();

    Armature* m_chest = nullptr;
    // Told when the chest has come to rest.
    int m_untoldCoins = 0;
};

}  // namespace Orvanta
