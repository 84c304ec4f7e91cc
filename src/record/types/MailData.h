#pragma once

#include <string>

namespace Orvanta {

struct MailData {
    std::string id;
    std::string title;
    std::string startTime;
    std::string endTime;
    std::string desc;
    // Reward references joined by ",".
    std::string reward;
    std::string sendBy;
    // 1 has something to claim.
    int mailType = 0;
    bool hasRead = false;
    bool hasGetReward = false;
    bool hasDelete = false;
};

}  // namespace Orvanta
