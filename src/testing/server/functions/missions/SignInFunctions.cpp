// The daily sign-in with its chests and VIP gifts, and the seven gifts of the first days.
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

// Runs three sets of gifts that share the player's record. Signing in raises saveSignInDays from 0
// towards 30; that count opens the chests, one per seven days, and the VIP gifts. On day 30 it
// returns to 0, unopened chests are mailed, and hasSignedAMonth keeps the VIP gifts open from then
// on. The seven gifts run apart from this, by their own list and endTime.
constexpr char kSignInTable[] = "data/signIn/sign_reward.json";
constexpr int kDaysOfCycle = 30;
constexpr int kDaysOfChest = 7;

Value findRowOrRefuse(const char* file, const char* key, int number) {
    Value row = ServerTables::findRow(file, key, std::to_string(number));
    if (row.isNone()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return row;
}

const KeptTime kSignedAt("lastSignUpTime"), kNextGift("sevenDaySignData/endTime", KeptTime::kDay);

// The play-test driver asks for the next day's reward, and credits that. Nothing else may be asked for.
std::string chooseSignInReward(int day, const std::string& asked) {
    // Signing for day 4, a request that names the reward of row 5 gets that one; whatever else is
    // asked gives the reward of row 4. After the last row there is no next one, and the day's own
    // is used.
    Value next = ServerTables::findRow(kSignInTable, "sign", std::to_string(day + 1));
    if (!next.isNone() && next["reward"].asString() == asked) return asked;
    return findRowOrRefuse(kSignInTable, "sign", day)["reward"].asString();
}

// The next month has chests of its own.
void mailUnopenedChests(Value& player) {
    // Called when the count has reached 30, before the flags are cleared for the new cycle. The
    // flags are keyed by the text of "cumulant", which must match the number of days that
    // claimChest writes.
    for (Value& chest : readRows("data/signIn/sign_days.json"))
        if (!player["weekSignInStatusMap"][chest["cumulant"].asString()].asBool())
            sendMail(player, {"A chest", "You had signed in for it, and left it unopened.", "The mayor",
                              chest["reward"].asString()});
    player["weekSignInStatusMap"] = ValueMap();
}

// By the server's own table. The game adds the reward itself.
void signToday(ServerCall& call) {
    Value& player = call.player();
    // Stores the start of the day and not the moment, so the calendar day decides: late one
    // evening and early next morning are two sign-ins.
    if (std::exchange(player["lastSignUpTime"], startOfToday()).asInt() >= startOfToday())
        throw Refusal{StandInCodes::kClaimedAlready};
    const int day = player["saveSignInDays"].asInt() + 1;
    Value row = findRowOrRefuse(kSignInTable, "sign", day);
    const int vipLevel = row["requiredVip"].asInt();
    const std::string reward = chooseSignInReward(day, call.request["rewardId"].asString());
    // A row with requiredVip 3 and multiple 2 is granted twice from VIP level 3 on, and once below
    // it. A requiredVip of 0 means that the row has no bonus.
    for (int times = vipLevel >= 1 && player["vipLev"].asInt() >= vipLevel ? row["multiple"].asInt() : 1;
         times > 0; --times)
        grantAside(call, reward);
    // Day 30 is stored as 0, so the next sign-in is day 1 again.
    player["saveSignInDays"] = day % kDaysOfCycle;
    if (day < kDaysOfCycle) return;
    player["hasSignedAMonth"] = true;
    mailUnopenedChests(player);
}

void claimChest(ServerCall& call) {
    // Index 0 stands for 7 days and index 3 for 28. The clamp keeps the product between 0 and 217
    // whatever number is sent, and a number of days without a row is refused.
    const int days = kDaysOfChest * (std::clamp(call.request["index"].asInt(), -1, kDaysOfCycle) + 1);
    Value chest = findRowOrRefuse("data/signIn/sign_days.json", "cumulant", days);
    if (call.player()["saveSignInDays"].asInt() < days) throw Refusal{StandInCodes::kTooEarly};
    claimOnce(call.player()["weekSignInStatusMap"][std::to_string(days)]);
    grant(call, chest["reward"].asString());
}

void claimVipGift(ServerCall& call) {
    Value& player = call.player();
    const int day = call.request["day"].asInt();
    Value gift = findRowOrRefuse("stand-in/tables/signInVipGifts.json", "day", day);
    // The count starts again after a month, so the flag has to stand in for it; otherwise gifts
    // not yet taken would close again.
    if (!player["hasSignedAMonth"].asBool() && player["saveSignInDays"].asInt() < day)
        throw Refusal{StandInCodes::kTooEarly};
    claimOnce(player["getSendVipStatusMap"][std::to_string(day)]);
    // A gift may raise the VIP level but never lowers it.
    player["vipLev"] = std::max(player["vipLev"].asInt(), gift["vipLv"].asInt());
    addVipPoints(player, gift["vipAddExp"].asInt());
    add(player["gold"], gift["gold"].asInt());
    // Replaces the whole reply, so whatever is to be added to it must come afterwards. The values
    // are read after the gift has been booked.
    call.reply = ValueMap{
        {"vipLv", player["vipLev"]}, {"vipAddExp", gift["vipAddExp"].asInt()}, {"gold", player["gold"]}};
    tellVipLimits(call);
}

void claimSevenDayGift(ServerCall& call) {
    Value& week = call.player()["sevenDaySignData"];
    ValueList gifts = week["signDatas"].asList();
    // Takes the first gift not yet had, so a missed day delays the rest and loses none.
    const auto gift = std::ranges::find_if(gifts, [](Value& one) { return !one["haveGet"].asBool(); });
    if (gift == gifts.end()) throw Refusal{StandInCodes::kClaimedAlready};
    // A new record has endTime 0, which opens the first gift at once. Taking it moves endTime to
    // the start of the next day, when the second opens.
    if (std::exchange(week["endTime"], startOfNextDay()).asInt() > serverTime())
        throw Refusal{StandInCodes::kTooEarly};
    (*gift)["haveGet"] = true;
    // gifts is a copy of the list, so the mark has to be written back before the reply is made.
    week["signDatas"] = gifts;
    call.reply["index"] = static_cast<int>(gift - gifts.begin());
    call.reply["sevenDaySignData"] = week;
    grantAside(call, (*gift)["rewardId"].asString());
}

void completeRecord(ServerCall& call) {
    Value& player = call.player();
    Value& week = player["sevenDaySignData"];
    // The table is copied into the record once; players who have their list keep it when the table
    // changes.
    if (week.isNone()) week = ValueMap{{"endTime", 0}, {"signDatas", readOwnRows("sevenDaySigns")}};
    call.reply["sevenDaySignData"] = week;
    for (const char* key : {"saveSignInDays", "lastSignUpTime"}) call.reply[key] = player[key].asInt();
}

void tellVipGifts(ServerCall& call) {
    call.reply["signInVipGifts"] = readOwnRows("signInVipGifts");
}

const ServerFunctions kFunctions{
    {"getSignDayReward", signToday},   {"getSignWeekRewards", claimChest},
    {"getSendVip", claimVipGift},      {"get7DaySignReward", claimSevenDayGift},
    {"record signIn", completeRecord}, {"config signIn", tellVipGifts},
};

}  // namespace
}  // namespace Orvanta
