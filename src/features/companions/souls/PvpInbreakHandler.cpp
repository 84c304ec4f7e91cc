/*
 * Asks the gold mine first and souls second about a fight over another player's goods, and stops
 * at the first that claims it. Only clearing goes to both.
 */
#include "features/companions/souls/PvpInbreakHandler.h"

#include "features/companions/souls/SoulMgr.h"
#include "features/guild/goldmine/GoldMineMgr.h"

namespace Orvanta {

void PvpInbreakHandler::clearPvpFightingState() {
    GoldMineMgr::getInstance()->clearPvpFightingState();
    SoulMgr::getInstance()->clearPvpFightingState();
}

bool PvpInbreakHandler::comeBackFromPvpResult() {
    return GoldMineMgr::getInstance()->comeBackFromPvpResult() ||
           SoulMgr::getInstance()->comeBackFromPvpResult();
}

std::optional<BattleReport> PvpInbreakHandler::describeWin() {
    const auto raid = GoldMineMgr::getInstance()->describeWin();
    // Souls are asked only when the gold mine has no report, so a win at the mine goes first.
    return raid ? raid : SoulMgr::getInstance()->describeWin();
}

bool PvpInbreakHandler::handleInbreakPvpShowResuilt(bool isWin) {
    return GoldMineMgr::getInstance()->handleInbreakPvpShowResuilt(isWin) ||
           SoulMgr::getInstance()->handleSoulPillageShowResuilt(isWin);
}

}  // namespace Orvanta
