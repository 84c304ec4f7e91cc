#pragma once

namespace Orvanta {

// Fights for another player's souls or mine.
class PvpInbreakHandler {
public:
    // No result of a fight under way is handled any more.
    static void clearPvpFightingState();
    // True when it has opened the scene that the fight was begun from.
    static bool comeBackFromPvpResult();
};

}  // namespace Orvanta
