#include "app/BackKey.h"

namespace Orvanta {

bool processBackKeyToExit(KeyCode, bool) {
    return NOT_BUILT("processBackKeyToExit");
}

}  // namespace Orvanta
