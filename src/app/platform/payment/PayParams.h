#pragma once

#include <functional>
#include <map>
#include <string>

namespace Orvanta {

// What every payment channel is told of a purchase. A channel adds "orderId", "extension" and "useTovix".
using PayParams = std::map<std::string, std::string>;
using PaySuccess = std::function<void(const std::string& message, const PayParams&)>;
using PayFailure = std::function<void(const std::string& message)>;

// A paid order that the game server is asked to confirm.
struct PayCheckInfo {
    int tryCount = 0;
    PayParams params;
    PaySuccess success;
    PayFailure failure;
};

}  // namespace Orvanta
