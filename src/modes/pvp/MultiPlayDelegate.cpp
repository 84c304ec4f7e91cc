#include "modes/pvp/MultiPlayDelegate.h"

namespace Orvanta {

void MultiPlayDelegate::ON_UI_PvpEntryClick() {
    NOT_BUILT("MultiPlayDelegate::ON_UI_PvpEntryClick");
}

MultiPlayObject* MultiPlayDelegate::getOtherSidePlayer() const {
    return NOT_BUILT("MultiPlayDelegate::getOtherSidePlayer");
}

const Protocols::PlayerInfo* MultiPlayDelegate::getOtherSidePlayerInfo() const {
    return NOT_BUILT("MultiPlayDelegate::getOtherSidePlayerInfo");
}

int MultiPlayDelegate::getWinCount() const {
    return NOT_BUILT("MultiPlayDelegate::getWinCount");
}

int MultiPlayDelegate::getLoseCount() const {
    return NOT_BUILT("MultiPlayDelegate::getLoseCount");
}

void MultiPlayDelegate::update(float) {
    NOT_BUILT("MultiPlayDelegate::update");
}

void MultiPlayDelegate::ON_UI_PvpStageFinishLoading() {
    NOT_BUILT("MultiPlayDelegate::ON_UI_PvpStageFinishLoading");
}

void MultiPlayDelegate::ON_UI_FinishGame(Result) {
    NOT_BUILT("MultiPlayDelegate::ON_UI_FinishGame");
}

}  // namespace Orvanta
