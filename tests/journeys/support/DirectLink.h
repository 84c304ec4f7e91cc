#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/net/HttpClient.h"
#include "journeys/support/DeedTraces.h"
#include "journeys/support/RecordComparison.h"
#include "journeys/support/ServersPlayer.h"

namespace Orvanta {

class GameServer;

// Carries the game's requests to a server in the same process, in their wire form. Late answers come by the
// game's clock.
class DirectLink {
public:
    explicit DirectLink(GameServer& server);

    void send(const HttpRequest& request, const HttpClient::Answer& answer);
    // Before each frame.
    void deliverDue();
    bool hasNews() const { return m_records.hasNews(getSession()); }
    void stopComparing() { m_records.stop(); }
    // In seconds, for each answer. Null: it comes with the next frame.
    void setLatency(std::function<double()> draw) { m_drawLatency = std::move(draw); }

private:
    struct Pending {
        std::string reply;
        HttpClient::Answer answer;
        std::string function;
        std::string code;
        int call;
        int login;
    };

    void deliver(const Pending& pending);
    std::string getSession() const;

    GameServer& m_server;
    ServersPlayer m_player;
    RecordComparison m_records{m_player};
    DeedTraces m_traces{m_player};
    std::string m_cookie;
    // Each has its own cookie.
    int m_login = 0;
    std::function<double()> m_drawLatency;
    std::multimap<double, Pending> m_pending;
    // Calls whose answers the game reads in this frame.
    std::vector<int> m_delivered;
};

}  // namespace Orvanta
