#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {

bool FakeFighter::IsModeThree() {
    return NOT_BUILT("FakeFighter::IsModeThree");
}

}  // namespace Orvanta
