#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/player/Payment.h"
#include "record/PlayerScoped.h"

namespace Orvanta {

// Requests that change the player go to the server one at a time. Until the reply, or its failure, the player
// can tap nothing, so that no hasty finger spends or claims twice.
class DeedQueue {
public:
    // Sends it now, or when those before it have ended.
    static void begin(const std::function<void()>& send);
    // Its answer is known; whoever hears it may begin the next.
    static void noteAnswer();
    static void end();
    // Whether one waits for its answer. Managers refuse a second one then, whoever asks.
    static bool isBusy();
    // Nobody waits for them any more.
    static void forgetAll();
    // Whether one was under way at any time since this number was told: its answer and another request's may
    // have come in the wrong order.
    static bool hasCrossed(int turn);
    static int getTurn();

    // One that got no answer: nobody knows whether it is done until a record tells.
    struct Doubt {
        std::string function;
        std::string body;
        std::function<bool()> isDone;
        UncountedSpending spending = {};
        std::string player = PlayerScoped::getOwner();
        // A record has it, and whoever repeats it hears so.
        bool isSettled = false;
    };
    // Null without one.
    static const Doubt* getDoubt();
    static void setDoubt(const Doubt& doubt);
    // On each record of the server, before anything else is in it. When the deed is, this tells what it has
    // cost.
    static std::optional<UncountedSpending> settleDoubt();
    // Whether it is done.
    static bool endDoubt();
};

}  // namespace Orvanta
