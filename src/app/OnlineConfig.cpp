/*
 * A lookup ends in the caller's fallback, so pass one that can be used as it is.
 */
#include "app/OnlineConfig.h"

namespace Orvanta {

std::string OnlineConfig::getString(const std::string&, const std::string& fallback) const {
    NOT_BUILT("OnlineConfig::getString");
    return fallback;
}

bool OnlineConfig::hasValue(const std::string&) const {
    return NOT_BUILT("OnlineConfig::hasValue");
}

}  // namespace Orvanta
