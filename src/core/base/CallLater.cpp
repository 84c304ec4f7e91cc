#include "core/base/CallLater.h"

#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/scene/Node.h"

namespace Orvanta {

void callLater(float seconds, const std::function<void()>& call) {
    // The scheduler tells timers apart by their target: each gets one of its own, which lives as long.
    const auto target = std::make_shared<char>();
    Director::instance().scheduler().schedule([call, target](float) { call(); }, target.get(), 0, 0, seconds,
                                              false, "callLater");
}

Action* runAfter(Node& node, float seconds, std::function<void()> step) {
    return node.runAction(actions::sequence({actions::delay(seconds), actions::call(std::move(step))}));
}

}  // namespace Orvanta
