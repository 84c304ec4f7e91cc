// The trials for experience and for coins: fought or swept, a few times a day and with a rest between.
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

constexpr int kSlots = 4;
constexpr int kEntersPerDay = 3;
constexpr int kRestSeconds = 60;

// What differs between the two trials, so that enter, finish and sweep can serve both. The key of
// the next time is the same text that the KeptTime objects below are built with; the two have to
// change together.
struct Trial {
    DailyCounter enters;
    const char* nextTimeKey;
    // A sweep's reply has a name of its own for the count.
    const char* sweptCountKey;
};
const KeptTime kNextExpTrial("nextExpRaidEnterTime", kRestSeconds),
    kNextCoinTrial("nextCoinRaidEnterTime", kRestSeconds);
const Trial kExpTrial{
    {"expRaidEnterTimes", "maxExpRaidTimes", kEntersPerDay}, "nextExpRaidEnterTime", "ExpRaidEnterTimes"};
const Trial kCoinTrial{
    {"coinRaidEnterTimes", "maxCoinRaidTimes", kEntersPerDay}, "nextCoinRaidEnterTime", "CoinRaidEnterTimes"};

void tellStages(ServerCall& call) {
    for (int slot = 1; slot <= kSlots; ++slot) {
        // The first trial goes without a number: "exp1" leads to "expTrial" and "exp2" to
        // "expTrial2", whereas the team raids keep theirs from 1 on.
        const std::string number = std::to_string(slot), trialNumber = slot > 1 ? number : "";
        call.reply["stageNameMap"]["exp" + number] = "expTrial" + trialNumber;
        call.reply["stageNameMap"]["coin" + number] = "coinTrial" + trialNumber;
        call.reply["stageNameMap"]["teamRaid" + number] = "teamRaid" + number;
    }
}

// Only checks. The count goes up and the rest begins in finish, so entering alone uses up neither.
void enter(ServerCall& call, const Trial& trial) {
    trial.enters.refuseAtLimit(call);
    if (now() < call.player()[trial.nextTimeKey].asInt()) throw Refusal{StandInCodes::kTooEarly};
}

// The shared end of a won fight and of a sweep. It counts first, so the number in the reply
// includes this one, and it puts the same next time in the record and the reply: finished at 1000,
// the trial opens again at 1060.
void finish(ServerCall& call, const Trial& trial, const char* countKey) {
    trial.enters.count(call);
    call.reply[countKey] = trial.enters.getCount(call);
    call.reply[trial.nextTimeKey] = call.player()[trial.nextTimeKey] = static_cast<int>(now()) + kRestSeconds;
}

// Just the part above the plain prize: 200 at a ratio of 1.5 gives 100. A ratio below 1 would give
// a negative number and counts as 0; fractions are cut off.
int getVipExtra(ServerCall& call, int prize, const char* ratioColumn) {
    const float ratio = ServerTables::findVip(call.player()["vipLev"].asInt())[ratioColumn].asFloat();
    return std::max(static_cast<int>(static_cast<float>(prize) * (ratio - 1)), 0);
}

// The game reports the copper that it has drawn; the experience is counted here.
void winExpTrial(ServerCall& call) {
    const int experience = ServerTables::findStage(call.request["stageName"].asString())["teamExp"].asInt();
    // Adds the VIP share alone, not the stage's own "teamExp".
    addTeamExp(call, getVipExtra(call, experience, "SpExpExtraRatio"));
    finish(call, kExpTrial, "curTimes");
}

// As much as a fight there brings; of a range, its middle.
int getSweptPrize(ServerCall& call, const char* prizeColumn, const char* ratioColumn) {
    Value stage = ServerTables::findStage(call.request["stageId"].asString());
    // A single number is its own front and back, so "80" gives 80 and "100,200" gives 150. An
    // empty list is refused first, because front and back need an element.
    const std::vector<int> range = splitToIntVector(stage[prizeColumn].asString(), ",");
    if (range.empty()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    const int prize = (range.front() + range.back()) / 2;
    return prize + getVipExtra(call, prize, ratioColumn);
}

// Heeds the daily limit but, unlike enter, not the rest; finish still starts one, so a sweep puts
// off the next fight. The limit is checked before the gold is taken.
void sweep(ServerCall& call, const Trial& trial) {
    trial.enters.refuseAtLimit(call);
    const int price =
        ServerTables::getParameter("oneKeyCost_a", 1) + ServerTables::getParameter("oneKeyCost_b", 1);
    pay(call.player()["gold"], price, ReturnCodes::RET_NOT_ENOUGH_GOLD);
    // Read after the payment, so the game gets what is left.
    call.reply["curGold"] = call.player()["gold"];
    finish(call, trial, trial.sweptCountKey);
}

void sweepForExp(ServerCall& call) {
    // Comes before the prize, so a sweep that is refused brings nothing.
    sweep(call, kExpTrial);
    const int experience = getSweptPrize(call, "teamExp", "SpExpExtraRatio");
    addTeamExp(call, experience);
    // The reply names the same sum that was added, the VIP share included.
    call.reply["getExp"] = experience;
}

void sweepForCoins(ServerCall& call) {
    sweep(call, kCoinTrial);
    // Coins take the same path as experience, with a prize column and a VIP ratio of their own.
    const int copper = getSweptPrize(call, "coinGet", "SpCoinExtraRatio");
    add(call.player()["copper"], copper);
    call.reply["getCoin"] = copper;
}

const ServerFunctions kFunctions{
    {"genRandomStageName", tellStages},
    {"getCurExpRaidEnterTimes",
     [](ServerCall& call) { kExpTrial.enters.tellAs(call, "curTimes", "maxTimes"); }},
    {"getCurCoinRaidEnterTimes",
     [](ServerCall& call) { kCoinTrial.enters.tellAs(call, "curTimes", "maxTimes"); }},
    {"enterExpRaid", [](ServerCall& call) { enter(call, kExpTrial); }},
    {"enterCoinRaid", [](ServerCall& call) { enter(call, kCoinTrial); }},
    {"won expRaid", winExpTrial},
    {"won coinRaid", [](ServerCall& call) { finish(call, kCoinTrial, "curTimes"); }},
    {"oneKeyDoneExpRaid", sweepForExp},
    {"oneKeyDoneCoinRaid", sweepForCoins},
};

}  // namespace
}  // namespace Orvanta
