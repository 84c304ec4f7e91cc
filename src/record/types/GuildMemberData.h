#pragma once

#include <string>

namespace Orvanta {

struct GuildMemberData {
    std::string id;
    std::string name;
    std::string role;
    std::string icon;
    int donateTime = 0;
    int donateCount = 0;
    int money = 0;
    int give = 0;
    int level = 0;
    int power = 0;
};

}  // namespace Orvanta
