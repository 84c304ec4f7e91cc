// The arena. It has no ladder: ranks are fixed.
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

// Answers a reported fight with a rank of 25 after a win and 30 otherwise, a draw included, and
// stores no rank.
constexpr int kRankBefore = 30;
constexpr int kRankAfterWin = 25;

const DailyCounter kFights("curPvpEnterTimes", "maxPvpEnterTimes", "PvpEnterTimes");

void commitFight(ServerCall& call) {
    const bool isWon = call.request["selfScore"].asInt() > call.request["oppScore"].asInt();
    // Counted before it is told, won or lost, so the answer includes this fight.
    kFights.count(call);
    kFights.tell(call);
    call.reply["beforeRank"] = kRankBefore;
    call.reply["afterRank"] = isWon ? kRankAfterWin : kRankBefore;
    call.reply["curPvpCoin"] = call.player()["pvpCoin"].asInt();
}

const ServerFunctions kFunctions{{"commitPvpResult", commitFight}};

}  // namespace
}  // namespace Orvanta
