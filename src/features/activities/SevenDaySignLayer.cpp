#include "features/activities/SevenDaySignLayer.h"

namespace Orvanta {

SevenDaySignLayer* SevenDaySignLayer::create() {
    return NOT_BUILT("SevenDaySignLayer::create");
}

}  // namespace Orvanta
