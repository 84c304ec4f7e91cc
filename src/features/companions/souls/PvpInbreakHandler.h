#pragma once

namespace Orvanta {

// Fights for another player's souls or mine.
class PvpInbreakHandler {
public:
    // No result of a fight under way is handled any more.
    static void clearPvpFightingState();
    // True when it has opened the scene that the fight was begun from.
    static bool comeBackFromPvpResult();

    // True when the fight was one of these, whose result it has then taken.
    static bool handleInbreakPvpShowResuilt(bool isWin);
};

}  // namespace Orvanta
