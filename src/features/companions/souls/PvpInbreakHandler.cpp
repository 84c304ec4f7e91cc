#include "features/companions/souls/PvpInbreakHandler.h"

namespace Orvanta {

void PvpInbreakHandler::clearPvpFightingState() {
    NOT_BUILT("PvpInbreakHandler::clearPvpFightingState");
}

}  // namespace Orvanta
