#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// The texts of rewards are references joined by ",". A status is 0 not complete, 1 claimable, 2 claimed.
struct CarnivalTaskData {
    int status = 0;
    int num = 0;
    std::string desc;
    std::string rewards;
};

// One page of the carnival.
struct CarnivalInfoData {
    std::string type;
    std::string title;
    std::vector<CarnivalTaskData> task;
    bool isOpen = false;
};

struct CarnivalFinalRewardData {
    int status = 0;
    std::string desc;
    std::string rewards;
    int curProcess = 0;
    int totalProcess = 0;
};

}  // namespace Orvanta
