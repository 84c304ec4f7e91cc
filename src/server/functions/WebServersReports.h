#pragma once

#include "server/pending/BattleReport.h"
#include "server/transport/Done.h"

namespace Orvanta {

// The ends of battles.
class WebServersReports {
public:
    // Carries what waits in `RecordHelper`; the caller applies and clears that afterwards.
    static void reportStageWin(int stars, const Done<>& done);
    static void reportStageLose(const Done<>& done);
    static void resetPveDuelData(const Done<>& done);
    static void reportPveDuelLose(const Done<>& done);
    static BattleReport describePveDuelWin();
    static void reportPveDuelWin(const Done<>& done);
};

}  // namespace Orvanta
