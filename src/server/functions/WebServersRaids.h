#pragma once

#include <string>

#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

struct RaidTeammateData;

// Raids.
class WebServersRaids : public ReturnCodes {
public:
    static void getRaidStageNameMap(const Done<>& done);
    static void getRaidTeammateData(const Done<const RaidTeammateData&>& done);
    // Of kind 0 (team), 1 (experience) or 2 (coins): today's entries, how many are allowed, free ones of
    // teams.
    static void getRaidEnterTimesInfo(int raidKind, const Done<int, int, int>& done);
    static void enterCoinRaid(const Done<>& done);
    static void enterExpRaid(const Done<>& done);
    // The copper gained, which the caller adds. The server sweeps once, whatever the count.
    static void oneKeyDoneCoinRaid(const std::string& stageId, int count, const Done<int>& done);
    static void oneKeyDoneExpRaid(const std::string& stageId, const Done<>& done);
};

}  // namespace Orvanta
