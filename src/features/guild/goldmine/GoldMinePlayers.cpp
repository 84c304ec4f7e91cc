/*
 * Tells whom a user id belongs to and gathers the players the gold mine can show. Lookups go from
 * the player to the friends and then to the guild's members, and stop at the first match. Nothing
 * is stored here: each call reads the game record, the friends and the guild as they stand, so the
 * answers change with them.
 */
#include "features/guild/goldmine/GoldMinePlayers.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "features/guild/GuildMgr.h"
#include "features/social/friends/FriendMgr.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"

namespace Orvanta {

// The player goes by several ids, and an empty one also means the player, so callers can leave the
// id out.
bool GoldMinePlayers::isSelf(const std::string& userId) {
    const ServerSession& servers = serverSession();
    return userId.empty() || userId == servers.getAccountName() || userId == servers.getAccount() ||
           userId == servers.getCurrentRecordId();
}

int GoldMinePlayers::getTeamLevel(const std::string& userId) {
    if (isSelf(userId)) return GameRecord::getInstance()->m_teamLevel;
    // Somebody who is both a friend and a guild member gets the level from the friend's data,
    // since that is asked first.
    if (const FriendData* known = FriendMgr::getInstance()->getFriendData(userId)) return known->level;
    const GuildMemberData* member = GuildMgr::getInstance()->getMemberData(userId);
    return member ? member->level : 0;
}

bool GoldMinePlayers::isKnown(const std::string& userId) {
    return isSelf(userId) || FriendMgr::getInstance()->getFriendData(userId) ||
           GuildMgr::getInstance()->getMemberData(userId);
}

std::string GoldMinePlayers::findName(const std::string& userId) {
    if (isSelf(userId)) return GameRecord::getInstance()->getPlayerName();
    if (const FriendData* known = FriendMgr::getInstance()->getFriendData(userId)) return known->name;
    const GuildMemberData* member = GuildMgr::getInstance()->getMemberData(userId);
    return member ? member->name : "";
}

std::vector<GoldMineOnlineMiniData> GoldMinePlayers::getOnlineMiniData() {
    GameRecord& record = *GameRecord::getInstance();
    // Null when the index is outside the icon list; the player's row then gets an empty icon.
    const std::string* icon =
        findRecordAt(ConfigDataManager::getInstance()->getHeadIconVec(), record.getPlayerHeadIconIdx());
    std::vector<GoldMineOnlineMiniData> players = getFriendOnlineMiniData();
    // The player's row carries an empty id, which isSelf takes for the player.
    players.insert(players.begin(),
                   {"", icon ? *icon : "", record.getPlayerName(), record.getVisualBattlePoint(true)});
    return players;
}

std::vector<GoldMineOnlineMiniData> GoldMinePlayers::getFriendOnlineMiniData() {
    std::vector<GoldMineOnlineMiniData> players;
    for (const auto& [account, one] : FriendMgr::getInstance()->m_friends)
        players.push_back({one.ac, one.icon, getNoname(one.name), one.power});
    return players;
}

std::vector<GoldMineOnlineMiniData> GoldMinePlayers::getGuildOnlineMiniData() {
    std::vector<GoldMineOnlineMiniData> players;
    // The member map can hold the player too, so isSelf drops that entry.
    for (const auto& [id, member] : GuildMgr::getInstance()->m_memberMap)
        if (!isSelf(id)) players.push_back({id, member.icon, getNoname(member.name), member.power});
    return players;
}

}  // namespace Orvanta
