#pragma once

#include <string>

#include "record/types/OfflineOppEntData.h"

namespace Orvanta {

// Another player's character, offered for a raid.
struct RaidTeammateData {
    std::string name;
    std::string recordId;
    OfflineOppEntData charData;
    // In a battle: has taken over from the player already, or has fallen.
    bool isOut = false;
};

}  // namespace Orvanta
