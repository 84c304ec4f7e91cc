#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// An opponent whom the arena offers.
struct PvpOppProfileData {
    std::string recordId;
    std::string playerName;
    std::string guildName;
    int totalPower = 0;
    int rank = 0;
    std::vector<std::string> charInfoIds;
};

}  // namespace Orvanta
