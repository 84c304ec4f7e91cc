#include "features/activities/ActivityInfo.h"

namespace Orvanta {

bool ActivityInfo::isActived() const {
    return NOT_BUILT("ActivityInfo::isActived");
}

bool ActivityInfo::isInTrailer() const {
    return NOT_BUILT("ActivityInfo::isInTrailer");
}

bool ActivityInfo::canClaim() const {
    return NOT_BUILT("ActivityInfo::canClaim");
}

}  // namespace Orvanta
