#pragma once

#include <string>

namespace Orvanta {

struct FriendData {
    // The account.
    std::string ac;
    // "g" once the player has given energy today.
    std::string gift = "0";
    // "g" while energy waits, "G" once it was collected.
    std::string get = "0";
    std::string name;
    std::string icon;
    int req_time = 0;
    int power = 0;
    int level = 0;
};

}  // namespace Orvanta
