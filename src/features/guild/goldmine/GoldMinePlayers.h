#pragma once

#include <string>
#include <vector>

#include "record/types/GoldMineRecords.h"

namespace Orvanta {

// Whom the gold mine knows: the player, whose user id may be empty, the friends and the guild's members.
class GoldMinePlayers {
public:
    static bool isSelf(const std::string& userId);
    static bool isKnown(const std::string& userId);
    // 0 and empty for a stranger.
    static int getTeamLevel(const std::string& userId);
    static std::string findName(const std::string& userId);

    // The player, then the friends.
    static std::vector<GoldMineOnlineMiniData> getOnlineMiniData();
    static std::vector<GoldMineOnlineMiniData> getFriendOnlineMiniData();
    // Without the player.
    static std::vector<GoldMineOnlineMiniData> getGuildOnlineMiniData();
};

}  // namespace Orvanta
