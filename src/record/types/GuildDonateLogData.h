#pragma once

#include <string>

namespace Orvanta {

struct GuildDonateLogData {
    std::string name;
    bool is_gold = false;
    int time = 0;
};

}  // namespace Orvanta
