/*
 * Reads the cost and yield of a donation from whole-number parameters whose names depend on its
 * type.
 */
#include "features/guild/GuildDonation.h"

#include "config/tables/getWholeParam.h"

namespace Orvanta {

GuildDonation GuildDonation::ofType(int type) {
    const auto read = [type](const char* letter) {
        return getWholeParam(std::string(type == kGold ? "guild_donate_g_" : "guild_donate_c_") + letter, 1);
    };
    // For gold, "x" reads guild_donate_g_x as the price, then "y" the coins and "z" the
    // contribution.
    return {read("x"), read("y"), read("z")};
}

int GuildDonation::getDailyLimit() {
    return getWholeParam("guild_donate_times", 1);
}

}  // namespace Orvanta
