#include "player/time/countDown.h"

#include <memory>

#include "player/time/secondsUntil.h"

namespace Orvanta {

void countDown(Node& node, std::function<std::int64_t()> endTime, std::function<void(int secondsLeft)> show,
               const std::string& key) {
    // Often enough to leave no second out.
    constexpr float kInterval = 0.25f;
    const auto tick = [endTime = std::move(endTime), show = std::move(show),
                       shown = std::make_shared<int>(-1)](float) {
        const int left = std::max(secondsUntil(endTime()), 0);
        if (std::exchange(*shown, left) != left) show(left);
    };
    node.schedule(tick, kInterval, key);
    tick(0);
}

}  // namespace Orvanta
