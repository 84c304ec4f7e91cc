#include "modes/pvp/MultiPlayerMatchKit.h"

namespace Orvanta {

void MultiPlayerMatchKit::init(int, int, KitType, IMultiPlayerMatchDelegate*) {
    NOT_BUILT("MultiPlayerMatchKit::init");
}

}  // namespace Orvanta
