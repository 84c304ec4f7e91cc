#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "features/characters/BaseAdds.h"
#include "record/types/GuildBuildingData.h"
#include "record/types/GuildData.h"
#include "record/types/GuildDonateLogData.h"
#include "record/types/GuildMemberData.h"
#include "record/types/GuildRequestJoinData.h"
#include "record/types/HangupTaskData.h"

namespace Orvanta {

// The player's guild as the server and the other members last told it.
class OwnGuild {
public:
    // Null for who is no member.
    const GuildMemberData* getMemberData(const std::string& id) const;
    bool hasMemberNamed(const std::string& name) const;
    // The id of who is no member.
    std::string getNickname(const std::string& id) const;
    void refreshMyname();

    // Of the player; 0, empty and false without a guild.
    int getCurUserMoney();
    std::string getCurUserRole();
    bool curUserCostMoney(int amount);
    int getDonateCount() const;

    // Seconds since the last answer about the guild.
    std::int64_t getLastDiffTime() const;

    // Until one is loaded: nothing of it may show in the next.
    void emptyGuild();

    GuildData m_guildData;
    std::map<std::string, GuildMemberData> m_memberMap;
    std::map<std::string, GuildBuildingData> m_buildingMap;
    // What all buildings add together.
    BaseAdds m_buildingAdds{};
    // What of that the characters' properties hold; unknown after a login.
    std::optional<BaseAdds> m_countedAdds;
    std::vector<GuildRequestJoinData> m_requestJoinList;
    int m_requestJoinCount = 0;
    // The player's own to other guilds.
    int m_sentRequestCount = 0;
    std::vector<GuildDonateLogData> m_donateLog;
    std::vector<HangupTaskData> m_hangupTasks;
    int m_hangupTakeCount = 0;
    // On the server's clock.
    int m_hangupRefreshTime = 0;
    bool m_isInfoLoaded = false;

protected:
    static const std::string& getOwnId();
    // These two make the record when it is missing.
    GuildMemberData& ensureMember(const std::string& id);
    GuildMemberData& ensureSelf() { return ensureMember(getOwnId()); }
    // Takes the applicant's first request out of the list; an empty one when there is none.
    GuildRequestJoinData takeRequest(const std::string& userId);
    // With what the request knew better than the reply.
    void admitMember(const std::string& userId, GuildMemberData member);
    void passMastership(const std::string& userId);
    void markLoaded();

private:
    std::int64_t m_lastInfoTime = 0;
};

}  // namespace Orvanta
