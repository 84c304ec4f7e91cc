/*
 * Declares the donation log window, which asks for the log on entering and draws it when the
 * answer comes.
 */
#pragma once

#include "core/windows/ModuleUI.h"
#include "features/guild/ObservesGuild.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// Who has donated of late.
class GuildDonateLogUI : public ObservesGuild<ModuleUI> {
public:
    static GuildDonateLogUI* create() { return createObject<GuildDonateLogUI>(); }

    bool init() override;
    void onEnter() override;
    void refreshData();
    void addLog(const GuildDonateLogData& line);

    void OBS_OnGetDonateLog(bool isOk, Text error) override;

private:
    // Null until init has bound it. refreshData and addLog use it directly, so they need a
    // successful init.
    ListView* m_list = nullptr;
};

}  // namespace Orvanta
