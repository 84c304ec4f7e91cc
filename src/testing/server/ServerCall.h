#pragma once

#include <optional>
#include <string>

#include "engine/base/Value.h"
#include "server/transport/ReturnCodes.h"
#include "testing/server/ServerAccounts.h"

namespace Orvanta {

// Thrown by a server function that can't do what it was asked: the code and the reply go back, the player's
// record stays as it was.
struct Refusal {
    std::string code;
};

// One call of a server function, for the code that carries it out.
class ServerCall {
public:
    ServerCall(ServerAccounts& accounts, std::string sessionId, std::string address);

    // What the game sent and what it will get.
    Value request = ValueMap();
    Value reply = ValueMap();

    // Refuses unless the request has an account's name and its password.
    void checkPassword();

    // The record of the player who calls, as the game receives it after a login.
    Value& player();
    // Whose it is from now on. A new player begins here.
    void login(const std::string& account, int serverId);
    // Writes the record, when the call had to do with one.
    void keepPlayer() const;

    ServerAccounts& accounts;
    std::string sessionId;
    // Host and port of the server.
    const std::string address;

private:
    std::optional<Value> m_player;
};

}  // namespace Orvanta
