#include "modes/pvp/arena/PvpResultLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool PvpResultLayer::init(bool) {
    return NOT_BUILT_WINDOW("PvpResultLayer");
}

void PvpResultLayer::refreshRankLabel(int, int) {
    NOT_BUILT("PvpResultLayer::refreshRankLabel");
}

void PvpResultLayer::refreshRewardLabel(int) {
    NOT_BUILT("PvpResultLayer::refreshRewardLabel");
}

void PvpResultLayer::checkRankReward(int, int, int, int) {
    NOT_BUILT("PvpResultLayer::checkRankReward");
}

}  // namespace Orvanta
