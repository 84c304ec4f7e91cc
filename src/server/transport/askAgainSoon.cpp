#include "server/transport/askAgainSoon.h"

#include "core/base/CallLater.h"
#include "server/transport/AskedUnseen.h"

namespace Orvanta {

void askAgainSoon(Node& node, std::function<void()> ask) {
    constexpr float kPause = 10;
    runAfter(node, kPause, [ask = std::move(ask)] {
        const AskedAgain nobodyWaits;
        ask();
    });
}

}  // namespace Orvanta
