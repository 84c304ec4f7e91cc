#pragma once

#include <string>

namespace Orvanta {

// A guild in a list.
struct GuildMiniData {
    std::string name;
    int level = 0;
    int extra = 0;
    int member_count = 0;
    std::string master;
    std::string icon;
    // "1" once the player asked to join.
    std::string req;
    int money = -1;
    std::string chat_id;
};

}  // namespace Orvanta
