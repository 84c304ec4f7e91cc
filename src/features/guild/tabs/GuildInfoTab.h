#pragma once

#include "core/windows/ModuleUI.h"
#include "features/guild/ObservesGuild.h"
#include "features/guild/tabs/GuildMainTabFrame.h"

namespace Orvanta {

// The guild at a glance, with its bulletin and the way out of it.
class GuildInfoTab : public ObservesGuild<GuildMainTabFrame> {
public:
    static GuildInfoTab* create() { return createObject<GuildInfoTab>(); }

    bool init() override;
    void onSwitchTo() override { refreshData(); }
    bool followGuild() override {
        refreshData();
        return true;
    }
    void refreshData();

    void OBS_OnDonate(int result, Text error, int coins) override;
    void OBS_OnChangeBBS(bool isOk, bool isOutside, Text error) override;
    void OBS_OnGetHangupTasks(bool isOk, Text error) override;

private:
    void askToLeave();

    RefPtr<ModuleUI> m_question;
};

}  // namespace Orvanta
