#pragma once

#include <string>

namespace Orvanta {

// The player's own guild.
struct GuildData {
    int data_version = 0;
    // Empty without a guild.
    std::string name;
    // Levels and the rank count from 0.
    int level = 0;
    int exp = 0;
    int rank = 0;
    std::string master;
    // Before the last transfer that was made on this device.
    std::string previousMaster;
    int money = 0;
    int shop_level = 0;
    // The notices to members and to others.
    std::string in_bbs;
    std::string out_bbs;
    int member_count = 0;
    std::string icon;
    // The conversation of the members.
    std::string chat_id;
};

}  // namespace Orvanta
