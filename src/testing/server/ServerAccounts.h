#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Value.h"

namespace Orvanta {

class ServerCall;

// Who plays on the stand-in for the servers: the accounts, who is logged in, and the players' records, each
// in a file of one folder. What can't be written there is refused, and stays as it was.
class ServerAccounts {
public:
    struct Session {
        std::string account;
        int serverId;
        // The account has logged in from somewhere else.
        bool isReplaced = false;
    };

    // Hears of each record that a call has changed, before it is kept.
    using Watcher = std::function<void(const ServerCall& call, const std::string& account,
                                       const Value& before, const Value& after)>;

    explicit ServerAccounts(const std::string& folder);

    bool contains(const std::string& account) const { return m_accounts.asMap().contains(account); }
    // The digest is what the game sends in place of the password.
    void setPassword(const std::string& account, const std::string& digest);
    bool isPassword(const std::string& account, const std::string& digest) const;
    // Where the account has players, the last one played first.
    std::vector<int> serversOf(const std::string& account) const;
    void rememberServer(const std::string& account, int serverId);

    // Returns the session's id: the one given, when its owner logs in again.
    std::string startSession(const std::string& sessionId, const std::string& account, int serverId);
    const Session* findSession(const std::string& sessionId) const;

    bool hasPlayer(const std::string& account, int serverId) const;
    // The text of the record, as its file has it.
    std::string readPlayer(const std::string& account, int serverId) const;
    // No map when there is none.
    Value loadPlayer(const std::string& account, int serverId) const;
    void savePlayer(const std::string& account, int serverId, const Value& player) const {
        save(serverId, {{account, player}});
    }
    std::set<std::string> playersOf(int serverId) const;
    // What belongs to a game server as a whole.
    Value loadShared(int serverId) const;
    // Players' records by account, and that: all of it, or nothing.
    void save(int serverId, const std::map<std::string, Value>& players,
              const std::optional<Value>& shared = {}) const;

    Watcher watcher;

private:
    std::string playerFile(const std::string& account, int serverId) const;
    std::string serverFile(const char* kind, int serverId) const;
    Value loadNames(int serverId) const;
    void changeAccount(const std::string& account, const char* member, const Value& value);

    const std::string m_folder;
    // By name: "password" and "servers".
    Value m_accounts;
    std::map<std::string, Session> m_sessions;
};

}  // namespace Orvanta
