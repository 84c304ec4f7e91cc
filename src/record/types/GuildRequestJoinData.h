#pragma once

#include <string>

namespace Orvanta {

// Someone asks to join the guild.
struct GuildRequestJoinData {
    std::string name;
    std::string user_name;
    int level = 0;
    std::string msg;
    int power = 0;
    std::string icon;
};

}  // namespace Orvanta
