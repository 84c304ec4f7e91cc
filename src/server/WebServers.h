#pragma once

#include <cstdint>
#include <functional>

#include "core/Singleton.h"

namespace Orvanta {

// The game's side of the servers: one operation for each server function.
class WebServers : public Singleton<WebServers> {
public:
    // Seconds since 1970 on the server's clock; fails at once while no server is chosen.
    void getTime(const std::function<void(bool, std::int64_t)>& done);
};

}  // namespace Orvanta
