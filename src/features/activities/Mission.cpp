#include "features/activities/Mission.h"

namespace Orvanta {

std::string Mission::getTitle() {
    return NOT_BUILT("Mission::getTitle");
}

std::string Mission::getDesc() {
    return NOT_BUILT("Mission::getDesc");
}

std::string Mission::getProcessDesc() const {
    return NOT_BUILT("Mission::getProcessDesc");
}

}  // namespace Orvanta
