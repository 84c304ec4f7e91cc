#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "core/Singleton.h"

namespace Orvanta {

// The game's side of the servers: one operation for each server function.
class WebServers : public Singleton<WebServers> {
public:
    // Seconds since 1970 on the server's clock; fails at once while no server is chosen.
    void getTime(const std::function<void(bool, std::int64_t)>& done);

    // Of the logged-in player; empty before.
    const std::string& getUserId() const { return m_userId; }

private:
    std::string m_userId;
};

}  // namespace Orvanta
