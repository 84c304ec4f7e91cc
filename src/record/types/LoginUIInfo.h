#pragma once

#include <map>
#include <vector>

#include "record/types/ServerInfo.h"

namespace Orvanta {

// What the account server tells about the game servers.
struct LoginUIInfo {
    // The server that the player entered last.
    int lastId = -1;
    int re = -1;
    std::map<int, ServerInfo> servers;
    std::vector<int> my_servers;
};

}  // namespace Orvanta
