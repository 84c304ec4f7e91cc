#include "features/guild/GuildDonation.h"

#include "config/tables/ParameterTables.h"

namespace Orvanta {

GuildDonation GuildDonation::ofType(int type) {
    const auto read = [type](const char* letter) {
        return Value(getFormulaParam(
                         std::string(type == kGold ? "guild_donate_g_" : "guild_donate_c_") + letter, 1))
            .asInt();
    };
    return {read("x"), read("y"), read("z")};
}

int GuildDonation::getDailyLimit() {
    return Value(getFormulaParam("guild_donate_times", 1)).asInt();
}

}  // namespace Orvanta
