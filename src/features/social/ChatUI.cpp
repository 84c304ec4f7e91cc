#include "features/social/ChatUI.h"

namespace Orvanta {

void ChatUI::setEnableTouch(bool) {
    NOT_BUILT("ChatUI::setEnableTouch");
}

void ChatUI::processBroadcastCache() {
    NOT_BUILT("ChatUI::processBroadcastCache");
}

}  // namespace Orvanta
