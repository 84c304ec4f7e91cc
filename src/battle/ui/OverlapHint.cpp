/*
 * Passes the method's name to NOT_BUILT and ignores both numbers.
 */
#include "battle/ui/OverlapHint.h"

namespace Orvanta {

void OverlapHint::_showRaiseBattlePoint(int, int) {
    NOT_BUILT("OverlapHint::_showRaiseBattlePoint");
}

}  // namespace Orvanta
