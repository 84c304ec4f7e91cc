#pragma once

#include <string>
#include <vector>

namespace Orvanta {

struct HangupTaskConfig {
    std::string id;
    std::vector<std::string> rewards;
    std::string title;
    std::string desc;
    int time_cost = 1440;
    // How many characters the task takes, and which it asks for.
    int need_count = 3;
    std::vector<std::string> need_set;
    int weight = 1;
};

// A task that the player's characters do while the player is away.
struct HangupTaskData {
    int status = 0;
    std::vector<std::string> ent;
    std::string id;
    int time = 0;
    HangupTaskConfig config;
};

}  // namespace Orvanta
