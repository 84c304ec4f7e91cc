#pragma once

#include <optional>

#include "server/pending/BattleReport.h"

namespace Orvanta {

// Fights for another player's souls or mine.
class PvpInbreakHandler {
public:
    // No result of a fight under way is handled any more.
    static void clearPvpFightingState();
    // True when it has opened the scene that the fight was begun from.
    static bool comeBackFromPvpResult();

    // The report of a won fight of these, while its end is being shown.
    static std::optional<BattleReport> describeWin();
    // True when the fight was one of these, whose result it has then taken.
    static bool handleInbreakPvpShowResuilt(bool isWin);
};

}  // namespace Orvanta
