/*
 * Answers questions about self-play from the driver's state, and starts or stops its taps by
 * raising one shared number, so that a new round of taps also ends the one before.
 */
#include "core/base/SelfPlay.h"

#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {

bool playsItself() {
    return FakeFighter::IsActive();
}

bool playsTape() {
    return FakeFighter::getInstance()->m_faking;
}

bool playsTutorial() {
    return FakeFighter::IsTestGuide() || FakeFighter::IsModeThree();
}

bool playsWholeGame() {
    return FakeFighter::IsModeThree();
}

void letDriverTap() {
    if (playsWholeGame())
        FakeFighter::FakeTouchEventAtPos({600, 600}, ++FakeFighter::getInstance()->m_touchSeq);
}

void stopDriverTap() {
    if (playsWholeGame()) ++FakeFighter::getInstance()->m_touchSeq;
}

}  // namespace Orvanta
