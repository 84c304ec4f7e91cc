#pragma once

#include <string>

#include "server/record/deed.h"

namespace Orvanta {

class GameServer;

// The player as the server knows him, for the watchers of each call.
class ServersPlayer {
public:
    explicit ServersPlayer(GameServer& server) : m_server(server) {}

    // His file. Empty when nobody has logged in.
    std::string read(const std::string& session) const;
    // What the game would say of him if it took the server's record now.
    const PlayerDescription& describe(const std::string& session);

private:
    PlayerDescription takeRecordInCopy(const std::string& session) const;

    GameServer& m_server;
    // Of the last description, which takes long.
    std::string m_described;
    std::int64_t m_hour = 0;
    PlayerDescription m_description;
};

}  // namespace Orvanta
