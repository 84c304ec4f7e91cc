// Rising again in a battle: free a few times a day, then for gold.
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

constexpr int kPrice = 20;

const DailyCounter kFreeRevivals("curRebornFreeTimes", "maxRebornFreeTimes", "rebornFreeTimes");

void revive(ServerCall& call) {
    findCharacter(call, call.request["characterId"].asString());
    // Free revivals are used up first. A paid one isn't counted, so "curTimes" tells only how many
    // free ones were used today.
    if (kFreeRevivals.getLeft(call) > 0)
        kFreeRevivals.count(call);
    else
        pay(call.player()["gold"], kPrice, ReturnCodes::RET_NOT_ENOUGH_GOLD);
    // Built after the payment, so "gold" is what the player has left. A refused payment never gets
    // here.
    call.reply = ValueMap{
        {"state", true}, {"gold", call.player()["gold"]}, {"curTimes", kFreeRevivals.getCount(call)}};
}

const ServerFunctions kFunctions{
    {"reborn", revive},
    {"getFreeRebornTimes",
     [](ServerCall& call) { kFreeRevivals.tellAs(call, "curFreeRebornTimes", "maxFreeRebornTimes"); }},
};

}  // namespace
}  // namespace Orvanta
