#include "features/companions/souls/PvpInbreakHandler.h"

namespace Orvanta {

void PvpInbreakHandler::clearPvpFightingState() {
    NOT_BUILT("PvpInbreakHandler::clearPvpFightingState");
}

bool PvpInbreakHandler::comeBackFromPvpResult() {
    return NOT_BUILT("PvpInbreakHandler::comeBackFromPvpResult");
}

bool PvpInbreakHandler::handleInbreakPvpShowResuilt(bool) {
    return NOT_BUILT("PvpInbreakHandler::handleInbreakPvpShowResuilt");
}

}  // namespace Orvanta
