#pragma once

#include <map>
#include <string>

#include "features/guild/ObservesGuild.h"
#include "features/guild/tabs/GuildMainTabFrame.h"

namespace engine {
class ListView;
}

namespace Orvanta {

class GuildMemberTabTab;

// The members by role. The list is built once, and follows the guild's news from then on.
class GuildMemberTab : public ObservesGuild<GuildMainTabFrame> {
public:
    static GuildMemberTab* create() { return createObject<GuildMemberTab>(); }

    bool init() override;
    void onSwitchTo() override { refreshData(); }
    bool followGuild() override;
    void refreshData();
    void refreshRequestCount();

    void OBS_OnRejectJoin(bool isOk, Text userId, Text error) override;
    void OBS_OnAcceptJoin(bool isOk, Text userId, Text error) override;
    void OBS_OnKickMember(bool isOk, Text memberId, Text error) override;
    void OBS_OnChangeRole(bool isOk, Text memberId, Text error) override;
    void OBS_OnDonate(int result, Text error, int coins) override;
    void OBS_OnGuildRequestJoinNotify(Text) override { refreshRequestCount(); }
    void OBS_OnGiveMaster(bool isOk, Text error) override;
    void OBS_OnMemberUpdateData(Text memberId) override { refreshRow(memberId); }

private:
    void addRow(Text memberId);
    void removeRow(Text memberId);
    // Null when the member or the row is missing.
    GuildMemberTabTab* refreshRow(Text memberId);
    void moveRow(Text memberId);
    void insertByRole(GuildMemberTabTab& row);

    ListView* m_list = nullptr;
    std::map<std::string, GuildMemberTabTab*> m_rows;
    bool m_isBuilt = false;
};

}  // namespace Orvanta
