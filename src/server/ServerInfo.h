#pragma once

#include <string>

namespace Orvanta {

// A game server of the list.
struct ServerInfo {
    int id = -1;
    std::string name;
    int state = 0;
    std::string state_str;
    // Host and port.
    std::string location;
    // The conversation in which its players talk to all.
    std::string leancloud_world;
};

}  // namespace Orvanta
