#pragma once

#include <optional>
#include <set>
#include <string>

#include "server/record/deed.h"

namespace Orvanta {

class ServersPlayer;

// Watches in each journey that whatever a deed changes shows in `describePlayer`: after a silence it would
// read as failed.
class DeedTraces {
public:
    explicit DeedTraces(ServersPlayer& player) : m_serversPlayer(player) {}

    void beforeCall(const std::string& function, const std::string& session);
    void afterCall(const std::string& function, const std::string& session);

private:
    ServersPlayer& m_serversPlayer;
    // Functions that were looked at.
    std::set<std::string> m_seen;
    std::string m_player;
    std::optional<PlayerDescription> m_before;
};

}  // namespace Orvanta
