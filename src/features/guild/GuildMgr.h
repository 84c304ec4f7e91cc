#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/guild/GuildDirectory.h"
#include "features/guild/GuildTables.h"
#include "features/guild/IGuildObserver.h"
#include "features/guild/OwnGuild.h"
#include "features/social/chat/IChatObserver.h"

namespace Orvanta {

struct GuildControlMessage;

// The one door to guilds. Requests answer whether they are on their way; the observers hear the outcome, and
// a refusal at once.
class GuildMgr : public Singleton<GuildMgr>,
                 public Observable<IGuildObserver>,
                 public IChatObserver,
                 public GuildTables,
                 public OwnGuild {
public:
    static constexpr int kMostJoinRequests = 10;
    static constexpr char kPriceHasChanged[] = "id_guild_price_changed";

    ~GuildMgr() override;
    // The tables and the observers stay.
    void forgetPlayer();

    using GuildTables::getRoleConfig;
    // The player's own; null for who is no member.
    const GuildRoleNodeConfig* getRoleConfig();
    bool isPermitted(Text permission);
    // With the bonuses of its level; an unknown one is added.
    const GuildBuildingData& getBuildingData(Text name);

    bool getMyGuildInitInfo();
    bool refreshMyGuildInfo();

    // The ranking and what searches have found.
    void forgetOtherGuilds();
    // The observers hear of each page.
    bool queryGlobalRank(int count);
    const std::vector<GuildMiniData>& getGlobalRankList() const { return m_directory.getRankList(); }
    // An empty name asks for the ranking.
    bool queryByName(Text name);
    bool createGuild(Text name, Text icon);
    bool requestJoinGuild(Text guildName, Text message);

    bool acceptJoin(Text userId);
    bool rejectJoin(Text userId);
    bool kickMember(Text userId);
    bool changeRole(Text userId, Text role);
    bool giveMaster(Text userId);
    bool exitGuild();
    bool changeBBS(Text text, bool isOutside);
    // To the next level.
    int getUpgradePrice(Text name);
    // With another price than the one that the player has seen it fails with `kPriceHasChanged`.
    bool upgradeBuilding(Text name, int agreedPrice);

    bool donate(int type);
    static int getDonateGetGuildCoin(int type);
    bool getDonateLog();

    bool getHangupTasks();
    bool refreshHangupTask(int gold);
    bool takeHangupTask(int index, const std::vector<std::string>& characters);
    bool claimHangupTask(int index);
    static int getHangupRefreshCostGold();
    static int getHangupMaxTakeCount();
    // Seconds from a refresh to the next free one.
    static int getHangupMaxRefreshTime();

    // To the guild's chat.
    bool sendMessage(Text text);
    void sendChangeName();
    // Of the player's guild, as the mails bring it; empty without one.
    void takeChatId(Text chatId);
    // A control message from that chat.
    void onChatKitNotify(const ValueMap& values);
    void OBS_OnKicked(Text groupId, Text) override;

private:
    using Outcome = std::function<void(bool isOk, Text error)>;
    struct Request;

    bool request(const Request& steps);
    Outcome telling(void (IGuildObserver::*event)(bool, Text));
    Outcome telling(void (IGuildObserver::*event)(bool, Text, Text), Text subject);

    void takeInfo();
    void tellWhatOthersDecided();
    void followBuildings();
    void queryGlobalRankImp();
    void takeRankPage(const std::vector<GuildMiniData>& page);
    void stopRankQuery();
    void takeDonation(int type);
    void sendControl(const GuildControlMessage& message) const;
    void takeAcceptance(const GuildControlMessage& message);
    void takeJoinNotice(const GuildControlMessage& message);

    GuildDirectory m_directory;
    // The name of the guild that the player knows himself in, or empty; unset until the server has told.
    std::optional<std::string> m_knownGuild;
    // How many guilds of the ranking are still wanted.
    int m_pendingRankCount = 0;
    // A page that an older query asked for is dropped.
    int m_rankQuery = 0;
};

}  // namespace Orvanta
