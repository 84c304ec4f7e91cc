#include "battle/ui/overlay/OverlapHint.h"

namespace Orvanta {

class BattlePointEffect {};
class Marquee {};
class SystemBroadcasts {};
class ToastStack {};

OverlapHint::OverlapHint() = default;
OverlapHint::~OverlapHint() = default;

void OverlapHint::showGetRewards(const std::string&, const std::string&, int) {
    NOT_BUILT("OverlapHint::showGetRewards");
}

void OverlapHint::showGetFormatRewards(const std::string&, const std::string&, int) {
    NOT_BUILT("OverlapHint::showGetFormatRewards");
}

void OverlapHint::_showRaiseBattlePoint(int, int) {
    NOT_BUILT("OverlapHint::_showRaiseBattlePoint");
}

void OverlapHint::showBubbleText(const std::string&) {
    NOT_BUILT("OverlapHint::showBubbleText");
}

void OverlapHint::showGetText(const std::string&, int) {
    NOT_BUILT("OverlapHint::showGetText");
}

}  // namespace Orvanta
