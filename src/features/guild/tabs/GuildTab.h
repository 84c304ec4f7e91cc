#pragma once

namespace Orvanta {

// The tabs of the guild's window; the analytics know their numbers.
enum class GuildTab : int {
    info = 0,
    members = 1,
    buildings = 2,
    donations = 3,
    hangup = 4,
    pvp = 5,
    pve = 6
};

}  // namespace Orvanta
