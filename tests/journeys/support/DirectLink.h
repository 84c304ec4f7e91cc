#pragma once

#include <map>
#include <string>

#include "engine/net/HttpClient.h"

namespace Orvanta {

class GameServer;

// Carries the game's requests to a server in the same process, in their wire form. Late answers come by the
// game's clock.
class DirectLink {
public:
    explicit DirectLink(GameServer& server) : m_server(server) {}

    void send(const HttpRequest& request, const HttpClient::Answer& answer);
    // Before each frame.
    void deliverDue();

private:
    struct Pending {
        std::string reply;
        HttpClient::Answer answer;
    };

    void deliver(const Pending& pending);

    GameServer& m_server;
    std::string m_cookie;
    std::multimap<double, Pending> m_pending;
};

}  // namespace Orvanta
