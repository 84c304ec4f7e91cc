#pragma once

#include <map>
#include <string>
#include <vector>
#include "core/base/Observable.h"
#include "features/guild/IGuildObserver.h"

#include "core/base/Singleton.h"
#include "features/characters/BaseAdds.h"
#include "features/guild/GuildBuildingData.h"
#include "features/guild/GuildData.h"
#include "features/guild/GuildDonateLogData.h"
#include "features/guild/GuildMemberData.h"
#include "features/guild/GuildNodeConfigs.h"
#include "features/guild/GuildRequestJoinData.h"
#include "features/guild/HangupTaskData.h"
#include "features/social/chat/IChatObserver.h"

namespace Orvanta {

// The player's guild.
class GuildMgr : public Singleton<GuildMgr>, public Observable<IGuildObserver>, public IChatObserver {
public:
    ~GuildMgr() override;

    // To the guild's chat; answers whether it is on its way.
    bool sendMessage(const std::string& text);
    void sendChangeName();
    // A control message from that chat.
    void onChatKitNotify(const ValueMap& values);

    void loadConfigs();
    std::string getCurUserRole();
    // The server's tables take the place of the files'.
    void setNwLevelConfigs(const std::vector<GuildLevelNodeConfig>& levels) { m_levelConfigs = levels; }
    void setNwRoleConfigs(const std::vector<GuildRoleNodeConfig>& roles);
    void setNwBuildingConfigs(
        const std::map<std::string, std::vector<GuildBuildLevelNodeConfig>>& buildings) {
        m_buildingConfigs = buildings;
    }

    // The player's own guild money.
    int getCurUserMoney() const;
    void curUserCostMoney(int amount);
    // The observers hear the answer.
    void refreshMyGuildInfo();
    void refreshMyname();
    // The player's own, today.
    int getDonateCount() const;

    // As the server last told it.
    GuildData m_guildData;
    std::map<std::string, GuildMemberData> m_memberMap;
    std::map<std::string, GuildBuildingData> m_buildingMap;
    // What all buildings add together.
    BaseAdds m_buildingAdds{};
    std::vector<GuildRequestJoinData> m_requestJoinList;
    int m_requestJoinCount = 0;
    std::vector<GuildDonateLogData> m_donateLog;

    std::vector<HangupTaskData> m_hangupTasks;
    int m_hangupTakeCount = 0;
    // On the server's clock.
    int m_hangupRefreshTime = 0;

    std::vector<GuildLevelNodeConfig> m_levelConfigs;
    std::map<std::string, GuildRoleNodeConfig> m_roleConfigs;
    // The levels of each building.
    std::map<std::string, std::vector<GuildBuildLevelNodeConfig>> m_buildingConfigs;
    // Since the last answer about the own guild.
    bool m_isInfoLoaded = false;
};

}  // namespace Orvanta
