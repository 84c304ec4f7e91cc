/*
 * Keeps one PushKit for the process, built on the first getInstance call; callers must not delete
 * the pointer.
 */
#include "app/platform/PushKit.h"

namespace Orvanta {

PushKit* PushKit::getInstance() {
    static PushKit instance;
    return &instance;
}

void PushKit::setHandler(std::function<void(const std::string&)>) {
    NOT_BUILT("PushKit::setHandler");
}

std::string PushKit::fetchCacheCommand() {
    return NOT_BUILT("PushKit::fetchCacheCommand");
}

}  // namespace Orvanta
