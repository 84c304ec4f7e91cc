#pragma once

#include <string>

namespace Orvanta {

// How busy a server is; other numbers come with a text of their own.
enum class ServerStatus : int { Normal = 0, Crowded = 1, Full = 2 };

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
