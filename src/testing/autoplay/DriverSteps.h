#pragma once

#include "server/transport/ReturnCodes.h"

// What the steps of the driver are chained with.
namespace Orvanta {

using DriverStep = std::function<void()>;
using StepOutcome = std::function<void(bool isOk)>;

// Out of the reply's handler or the update that asks for it.
void inNextTurn(DriverStep step);

// The completion of a request: a success goes on with what it brought, a failure hands over to `next`.
template <class GoOn>
auto goOnOrHandOver(GoOn goOn, DriverStep next) {
    return [goOn, next](const auto& outcome, const auto&... values) {
        bool isOk = false;
        if constexpr (std::is_same_v<decltype(outcome), const bool&>)
            isOk = outcome;
        else
            isOk = outcome == ReturnCodes::RET_OK;
        isOk ? goOn(values...) : inNextTurn(next);
    };
}

// The town shows, and no loading screen.
bool standsInTown();
// Tells the drama that waits for this command that it is done.
void endDramaCommand(const std::string& command);
// What the chapter map does when a player turns to the stage: a win opens the road of the current chapter.
void turnToChapterOf(const std::string& stage);
// The chapter map loads it for a player, and the victory screen counts on that.
void loadRewardArmature();

}  // namespace Orvanta
