/*
 * Gathers the inspiration counts, limits and price into a snapshot, which does not follow later
 * changes of the record.
 */
#include "modes/pve/boss/FortInspiration.h"

#include "config/tables/ParameterTables.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "features/guild/GuildMgr.h"
#include "record/GameRecord.h"

namespace Orvanta {

FortInspiration FortInspiration::fromRecord() {
    const GameRecord& record = *GameRecord::getInstance();
    const GuildRoleNodeConfig* role = GuildMgr::getInstance()->getRoleConfig();
    const int own = record.getCurSelfFortInspireTimes();
    // The price belongs to the next inspiration: after 2 it reads "fort_inspireCost3", then falls
    // back to "fort_inspireCost_max", then to 20.
    const int price = getWholeParam("fort_inspireCost" + std::to_string(clampedSum(own, 1)),
                                    getWholeParam("fort_inspireCost_max", 20));
    return {.ownTimes = own,
            .ownLimit = role ? role->fortInspireTimes : 0,
            .guildTimes = record.getCurGuildFortInspireTimes(),
            .guildLimit = getWholeParam("fort_inspire_guild_max_times", 100),
            .percentEach = static_cast<int>(getFormulaParam("fort_inspire_addDamage_rate", 0.1f) * 100),
            .price = price};
}

int FortInspiration::getGuildPercent() const {
    // Multiplied in 64 bits so that large counts do not overflow. 25 of 200 gives 12; without a
    // positive limit the result is 100.
    return guildLimit > 0 ? clampToInt(std::int64_t{guildTimes} * 100 / guildLimit) : 100;
}

}  // namespace Orvanta
