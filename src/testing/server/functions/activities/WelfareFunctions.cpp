// What VIP levels, first charges, welfare cards, time online and the first seven days bring.
#include "player/money/Payment.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Hands out the rewards of VIP levels, first charges, welfare cards, time online and the first
// seven days. The claim functions share one pattern: they check the request against the player's
// record, mark the reward as taken, grant it and reply with the new state. The record they work on
// is begun by completeRecord, which makes each missing offer once and sends it along at later
// logins too. Between claims, kCards puts welfare cards that have run out back to their unbought
// state.
constexpr int kTargetDays = 7;
// A day counts as done for the final chest once this many of its targets have had their normal
// reward claimed.
constexpr int kTargetsOfDay = 3;
const KeptTime kNextReward("card_map/*/next_reward_time", KeptTime::kDay);
const KeptTime kOnlineReward("onlineReward/onlineRewardEndTime", KeptTime::kDay);

// The reply names it, and the game adds it.
void giveNamed(ServerCall& call, const char* key, const std::string& rewards) {
    grantAside(call, rewards);
    call.reply[key] = rewards;
}

// Reaching a VIP level only gives the right to buy its reward, once per level and for gold. Levels
// below 1 or above the player's own are refused before anything is marked or paid.
void buyVipReward(ServerCall& call) {
    Value& player = call.player();
    const int level = call.request["level"].asInt();
    if (level < 1 || level > player["vipLev"].asInt()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    claimOnce(player["vipTequanStatusMap"][std::to_string(level)]);
    Value vip = ServerTables::findVip(level);
    pay(player["gold"], vip["vipBuyMoneyNum"].asInt(), ReturnCodes::RET_NOT_ENOUGH_GOLD);
    giveNamed(call, "getRewardIds", vip["rewardId"].asString());
    call.reply["curGold"] = player["gold"];
}

void buyVipGift(ServerCall& call) {
    Value& player = call.player();
    const std::string id = call.request["id"].asString();
    Value gift = ServerTables::findRow("stand-in/tables/vipGifts.json", "Id", id);
    Value& bought = player["gift"][id];
    // Times is the most that one player may buy of a gift. With Times 1, the first purchase raises
    // the count from 0 to 1, and the second is refused because 1 >= 1.
    if (gift["VipLv"].asInt() > player["vipLev"].asInt() || bought.asInt() >= gift["Times"].asInt())
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    add(bought, 1);
    payPrice(player, gift["PriceType"].asInt(), gift["Price"].asInt());
    grantToMerge(call, gift["Reward"].asString());
}

void claimFirstCharge(ServerCall& call) {
    const std::string id = call.request["gift_id"].asString();
    Value& tier = call.player()["chargeRewards"][id];
    // Status 1 means ready to claim, and 2 means claimed. The exchange reads the old value and
    // writes 2 in one step, so a second claim finds 2 and is refused, as is a tier that was never
    // charged for. The tier copied into the reply below therefore already shows 2.
    if (std::exchange(tier["status"], 2).asInt() != 1) throw Refusal{StandInCodes::kClaimedAlready};
    call.reply["chargeRewards"][id] = tier;
    grantAside(call, tier["rewardIds"].asString());
    const std::string extra =
        ServerTables::findRow("data/common/commonStringFactor.json", "id", "firstChargeExtraRewards")["value"]
            .asString();
    if (!extra.empty())
        sendMail(call.player(), {"Extra gifts", "They go with your first gift.", "The mayor", extra});
}

// A card's buyStatus is 0 when it isn't bought, 1 when it is bought but its purchase gift still
// waits, and 2 once that gift is taken. The first claim after a purchase brings both the purchase
// gift and the day's gift, later ones the day's gift alone.
void claimCard(ServerCall& call) {
    const std::string type = call.request["type"].asString();
    Value& card = call.player()["card_map"][type];
    const int status = std::exchange(card["buyStatus"], 2).asInt();
    const int end = card["end_time"].asInt();
    // A negative end_time stands for a card that never ends, so only ends of 0 or more are
    // compared with the clock.
    if (status == 0 || (end >= 0 && end < serverTime())) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // The next claim is moved to the start of the next day while the old time is checked. A second
    // claim on the same day finds a time that is still ahead and is refused.
    if (std::exchange(card["next_reward_time"], startOfNextDay()).asInt() > serverTime())
        throw Refusal{StandInCodes::kClaimedAlready};
    call.reply["card_map"][type] = card;
    grantAside(call,
               (status == 1 ? card["buy_reward"].asString() + "," : "") + card["day_reward"].asString());
}

// Each wait starts when the step is made, not at login. Past the last row the end time is -1,
// which claimOnlineReward refuses: with three rows, steps 0 to 2 carry rewards and step 3 closes
// the series.
Value makeOnlineReward(int step) {
    ValueList rows = readOwnRows("onlineRewards");
    if (step >= std::ssize(rows))
        return ValueMap{{"step", step}, {"onlineRewardEndTime", -1}, {"onlineRewardIds", ""}};
    return ValueMap{{"step", step},
                    {"onlineRewardEndTime", serverTime() + rows[step]["seconds"].asInt()},
                    {"onlineRewardIds", rows[step]["rewards"]}};
}

void claimOnlineReward(ServerCall& call) {
    Value& waiting = call.player()["onlineReward"];
    const int time = waiting["onlineRewardEndTime"].asInt();
    if (time < 0 || time > serverTime()) throw Refusal{StandInCodes::kTooEarly};
    // The next step goes into the record while the finished one is kept in "claimed" for its
    // rewards. The reply is then replaced as a whole by the next step, so getRewardIds has to be
    // added after that.
    Value claimed = std::exchange(waiting, makeOnlineReward(waiting["step"].asInt() + 1));
    call.reply = waiting;
    giveNamed(call, "getRewardIds", claimed["onlineRewardIds"].asString());
}

// Whether the target is reached is left to the game.
void claimTarget(ServerCall& call) {
    Value& day = call.player()["sevenDayTargetData"]["sevenDayTargetStatusMap"]
                              [call.request["dayIndex"].asString()]["targetDataList"];
    // The claim is marked in this local list, which line by line replaces nothing in the record
    // until it is assigned back to "day" below.
    ValueList targets = day.asList();
    const int index = call.request["dataIndex"].asInt();
    if (index < 0 || index >= std::ssize(targets)) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value& target = targets[index];
    // A target has two rewards, claimed separately. The limited one must be taken by overTime,
    // while the normal one has no such check and stays open afterwards.
    const bool isLimited = call.request["isLimit"].asBool();
    if (isLimited && target["overTime"].asInt() < serverTime()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    claimOnce(target[isLimited ? "getLimit" : "getNormal"]);
    day = targets;
    call.reply["sevenDayTargetData"] = target;
    giveNamed(call, "getRewardId", target[isLimited ? "limitRewardId" : "rewardId"].asString());
}

// The chest needs seven days that each have at least three targets with getNormal set. Limited
// rewards don't count towards it, so a day with only getLimit claims is not done.
void claimFinalChest(ServerCall& call) {
    Value& week = call.player()["sevenDayTargetData"];
    const auto isDone = [](const auto& day) {
        return std::ranges::count_if(Value(day.second)["targetDataList"].asList(), [](Value target) {
                   return target["getNormal"].asBool();
               }) >= kTargetsOfDay;
    };
    if (std::ranges::count_if(week["sevenDayTargetStatusMap"].asMap(), isDone) < kTargetDays)
        throw Refusal{StandInCodes::kTooEarly};
    claimOnce(week["hasGetFinalReward"]);
    call.reply["hasGetFinalReward"] = true;
    giveNamed(call, "getRewardId", week["finalReward"].asString());
}

Value makeTargets() {
    std::map<int, ValueList> days;
    for (Value& target : readOwnRows("sevenDayTargets")) {
        const int day = target["day"].asInt();
        // The limit grows with the day's number: targets of day 1 run out one day after the week
        // is made, those of day 3 after three days.
        target["overTime"] = serverTime() + day * kSecondsOfDay;
        days[day].push_back(target);
    }
    Value week = ValueMap{{"sevenDayTargetEndTime", serverTime() + kTargetDays * kSecondsOfDay - 1},
                          {"finalReward", findFinalChest("sevenDays")},
                          {"hasGetFinalReward", false}};
    for (const auto& [day, targets] : days)
        week["sevenDayTargetStatusMap"][std::to_string(day)]["targetDataList"] = targets;
    return week;
}

Value makeLimitedOffer() {
    return ValueMap{{"haveLimitTimeCharge", true},
                    {"limitTimeChargeEndTime", serverTime() + 2 * kSecondsOfDay},
                    {"limitTimeChargeDesc", "Charge any amount in time, and get this on top."},
                    {"limitTimeChargeRewards", "Gold_Coin:100"}};
}

// If two rows share a key, the later one replaces the earlier.
ValueMap readOwnMap(const std::string& table, const char* key) {
    ValueMap rows;
    for (Value& row : readOwnRows(table)) rows[row[key].asString()] = row;
    return rows;
}

// A welfare card that has run out is for sale again, and still knows whether it has given today's gift. A
// day's gift is gone with its day, that of the purchase isn't.
const Settlement kCards([](ServerCall& call, const std::string& account) {
    Value& player = call.playerOf(account);
    for (const auto& [type, fresh] : readOwnMap("welfareCards", "type")) {
        Value& card = player["card_map"][type];
        const int end = card["end_time"].asInt();
        // Cards with a negative end never run out and are passed over. An end_time of 0 counts as
        // run out, so an unbought card takes the table's current values each time this runs.
        if (end < 0 || end >= serverTime()) continue;
        // Status 1 means the purchase gift was never collected. It has to be mailed before the
        // merges below, which reset the status and may overwrite buy_reward.
        if (card["buyStatus"].asInt() == 1)
            sendMail(player, {"Your welfare card", "It has ended, and this was still waiting for you.",
                              "The mayor", card["buy_reward"].asString()});
        merge(card, fresh);
        // Merged after the table's row, so the card ends up unbought whatever that row holds.
        merge(card, ValueMap{{"buyStatus", 0}, {"end_time", 0}});
    }
});

// The town has no button for a week without targets.
void withdrawPastTargets(ServerCall& call) {
    Value& week = call.reply["sevenDayTargetData"];
    // Both conditions are needed: as long as the final chest is unclaimed, the targets stay in the
    // reply even after the week's end, because their normal rewards can still be claimed and lead
    // to the chest.
    if (week["hasGetFinalReward"].asBool() && week["sevenDayTargetEndTime"].asInt() < serverTime())
        week["sevenDayTargetStatusMap"] = ValueMap();
}

// The offers begin with a player's first login.
void completeRecord(ServerCall& call) {
    // Makes the member only when the record has none, so end times counted from the first login
    // are not moved by later ones.
    const auto offer = [&call](const char* key, const std::function<Value()>& make) {
        Value& member = call.player()[key];
        if (member.isNone()) member = make();
        call.reply[key] = member;
    };
    offer("onlineReward", [] { return makeOnlineReward(0); });
    offer("sevenDayTargetData", makeTargets);
    // Works on the reply, so it has to follow the offer that puts sevenDayTargetData there.
    withdrawPastTargets(call);
    offer("limitTimeCharge", makeLimitedOffer);
    offer("chargeRewards", [] { return readOwnMap("firstCharges", "id"); });
    call.reply["card_map"] = call.player()["card_map"];
}

void completeConfiguration(ServerCall& call) {
    call.reply["gift_bag_cfg"] = readOwnMap("vipGifts", "Id");
}

const ServerFunctions kFunctions{
    {"getVipTequanReward", buyVipReward},        {"buy_vip_gift", buyVipGift},
    {"getFirstChargeReward", claimFirstCharge},  {"serverCard/getReward", claimCard},
    {"getOnlineReward", claimOnlineReward},      {"getSevenDayTargetReward", claimTarget},
    {"getSevenDayFinalReward", claimFinalChest}, {"record welfare", completeRecord},
    {"config welfare", completeConfiguration},
};

}  // namespace

}  // namespace Orvanta
