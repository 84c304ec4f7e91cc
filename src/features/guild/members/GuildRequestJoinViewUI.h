#pragma once

#include <map>
#include <string>

#include "core/windows/ModuleUI.h"
#include "features/guild/ObservesGuild.h"

namespace engine {
class ListView;
}  // namespace engine

namespace Orvanta {

class GuildRequestJoinViewTab;

// Those who have asked to join.
class GuildRequestJoinViewUI : public ObservesGuild<ModuleUI> {
public:
    static GuildRequestJoinViewUI* create() { return createObject<GuildRequestJoinViewUI>(); }

    bool init() override;
    void refreshData();

    // Another officer may have answered some.
    void OBS_OnGetMyGuildInfo(bool isOk, bool, Text) override {
        if (isOk) refreshData();
    }
    void OBS_OnAcceptJoin(bool isOk, Text userId, Text error) override;
    void OBS_OnRejectJoin(bool isOk, Text userId, Text error) override {
        OBS_OnAcceptJoin(isOk, userId, error);
    }

private:
    ListView* m_list = nullptr;
    std::map<std::string, GuildRequestJoinViewTab*> m_rows;
};

}  // namespace Orvanta
