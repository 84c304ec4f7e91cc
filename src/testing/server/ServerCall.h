#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>

#include "engine/base/Value.h"
#include "server/transport/ReturnCodes.h"
#include "testing/server/Refusal.h"
#include "testing/server/ServerAccounts.h"

namespace Orvanta {

// One call of a server function, for the code that carries it out.
class ServerCall {
public:
    ServerCall(ServerAccounts& accounts, std::string sessionId, std::string address);

    std::string function;
    // The caller's "gold", "copper" and "itemMap" as the call found them, and what was granted since: what
    // is missing afterwards was spent. None until the call has touched the record.
    Value wealthBefore;
    // What the game sent and what it will get.
    Value request = ValueMap();
    Value reply = ValueMap();

    // Refuses unless the request has an account's name and its password.
    void checkPassword();

    // The record of the player who calls, as the game receives it after a login.
    Value& player();
    // Whose it is from now on. A new player begins here.
    void login(const std::string& account, int serverId);
    const std::string& account() const { return session().account; }
    int serverId() const { return session().serverId; }

    // The accounts that have a player on the caller's game server, the caller and the townsfolk among them.
    std::set<std::string> listPlayers() const { return accounts.playersOf(serverId()); }
    // The record of one of them; changes are kept. Refuses when there is none.
    Value& playerOf(const std::string& account);
    // What belongs to the game server as a whole, such as scores and guilds; changes are kept.
    Value& shared();

    // After a success: hands the player's waiting notices to the reply, and writes what the call had to do
    // with.
    void finish();

    ServerAccounts& accounts;
    std::string sessionId;
    // Host and port of the server.
    const std::string address;

private:
    const ServerAccounts::Session& session() const;
    void tellNotices();

    // By account.
    std::map<std::string, Value> m_players;
    std::optional<Value> m_shared;
};

}  // namespace Orvanta
