#pragma once

#include <string>

namespace Orvanta {

// A welfare card.
struct FulikaData {
    int type = 0;
    std::string item_id;
    int end_time = 0;
    int next_reward_time = 0;
    int price = 0;
    std::string buy_reward;
    std::string day_reward;
    // 0 not bought, 1 bought and its reward waits, 2 active.
    int buyStatus = 0;
};

}  // namespace Orvanta
