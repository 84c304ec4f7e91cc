/*
 * Answers a call for an alert with NOT_BUILT's result.
 */
#include "core/CommonAlerts.h"

namespace Orvanta {

AlertViewUI* showCommonAlert(const std::string&, const std::string&, const std::function<void()>&, bool) {
    return NOT_BUILT("showCommonAlert");
}

}  // namespace Orvanta
