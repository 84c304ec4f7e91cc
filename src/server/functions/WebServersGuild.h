#pragma once

#include <string>
#include <vector>

#include "server/transport/Done.h"

namespace Orvanta {

struct GuildMemberData;
struct GuildMiniData;

// The guild and its hang-up tasks.
class WebServersGuild {
public:
    using Texts = std::vector<std::string>;

    static void queryGuildGlobalRank(int index, int count,
                                     const StatusDone<const std::vector<GuildMiniData>&>& done);
    static void queryGuildByName(const std::string& guildId,
                                 const StatusDone<const std::vector<GuildMiniData>&>& done);
    static void createGuild(const std::string& name, const std::string& icon, const StatusDone<>& done);
    static void requestJoinGuild(const std::string& guildId, const std::string& message,
                                 const StatusDone<>& done);
    static void acceptJoinGuild(const std::string& playerId, const StatusDone<const GuildMemberData&>& done);
    static void rejectJoinGuild(const std::string& playerId, const StatusDone<>& done);
    static void kickGuildMember(const std::string& memberId, const StatusDone<>& done);
    static void exitGuild(const StatusDone<>& done);
    static void changeGuildMemberRole(const std::string& memberId, const std::string& role,
                                      const StatusDone<>& done);
    static void changeBuildBBS(const std::string& notice, bool isOut, const StatusDone<>& done);
    static void upgradeGuildBuilding(const std::string& buildingId, const StatusDone<>& done);
    static void getMyGuildInfo(const StatusDone<>& done);
    static void guildDonate(int type, const StatusDone<>& done);
    static void getGuildDonateLog(const StatusDone<>& done);
    static void getHangupTask(const StatusDone<>& done);
    static void refreshHangupTask(int gold, const StatusDone<>& done);
    static void takeHangupTask(int index, const Texts& characters, const StatusDone<>& done);
    static void claimHangupTask(int index, const StatusDone<>& done);
};

}  // namespace Orvanta
