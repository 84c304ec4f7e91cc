/*
 * Shares one YSDKInterface, built on the first getInstance call and kept until the program exits.
 */
#include "app/platform/YSDKInterface.h"

namespace Orvanta {

YSDKInterface* YSDKInterface::getInstance() {
    static YSDKInterface instance;
    return &instance;
}

void YSDKInterface::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("YSDKInterface::loadRecord");
}

}  // namespace Orvanta
