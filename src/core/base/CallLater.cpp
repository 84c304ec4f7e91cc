#include "core/base/CallLater.h"

#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {

void callLater(float seconds, const std::function<void()>& call) {
    // The scheduler tells timers apart by their target: each gets one of its own, which lives as long.
    const auto target = std::make_shared<char>();
    Director::instance().scheduler().schedule([call, target](float) { call(); }, target.get(), 0, 0, seconds,
                                              false, "callLater");
}

}  // namespace Orvanta
