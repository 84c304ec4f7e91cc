// Travels: each takes a point; points come back with time, or for gold.
#include "engine/base/Clock.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

constexpr int kCopper = 300;
constexpr int kTeamExp = 30;
// Every so many travels bring double.
constexpr int kLuckyTravel = 4;
constexpr const char* kFinds[] = {"Ore_1:1", "Leather_1:1", "Wood_1:2"};

const KeptTime kCountedSince("travelFreshTime");
const DailyCounter kPurchases("travelBuyTimes", "maxTravelBuyTimes", "travelBuyTimes");

// The cap follows the VIP level and is looked up on every call, so a rise in level makes room for
// more points at once.
int mostPoints(Value& player) {
    return ServerTables::findVip(player["vipLev"].asInt())["maxTravelPoints"].asInt();
}

// Points come back with time, counted from "travelFreshTime"; that is -1 while none is missing.
Value& refreshPoints(Value& player) {
    const int most = mostPoints(player);
    // At least 1, because the time gone by is divided by it.
    const int coolDown = std::max(1, ServerTables::getParameter("travel_point_cd_time", 1));
    const int time = static_cast<int>(now());
    Value& points = player["travelPoints"];
    Value& since = player["travelFreshTime"];
    if (points.isNone()) points = most;
    // No wait is running, so one starts now; with a full set it goes back to -1 below.
    if (since.asInt() <= 0) since = time;
    // Bought points can stand above the cap. The inner max then keeps the upper bound at 0, as
    // std::clamp must not get one below its lower bound.
    const int gained = std::clamp((time - since.asInt()) / coolDown, 0, std::max(most - points.asInt(), 0));
    add(points, gained);
    // Only whole waits are used up. With a wait of 300 and 700 seconds gone, two missing points
    // come back and the start moves on by 600, so the other 100 seconds count towards the next
    // point.
    since = points.asInt() >= most ? -1 : since.asInt() + gained * coolDown;
    return points;
}

void tellPoints(ServerCall& call) {
    Value& player = call.player();
    call.reply["points"] = refreshPoints(player);
    call.reply["fresh_time"] = player["travelFreshTime"];
    call.reply["buy_times"] = kPurchases.getCount(call);
    call.reply["gold"] = player["gold"];
}

void travel(ServerCall& call) {
    Value& player = call.player();
    pay(refreshPoints(player), 1, ReturnCodes::RET_NOT_ENOUGH_TIMES);
    add(player["travelCount"], 1);
    // This travel is already in the count. A count of 4 gives ratio 2 and kFinds[1]; a count of 6
    // gives ratio 1 and kFinds[0].
    const int count = player["travelCount"].asInt();
    const int ratio = count % kLuckyTravel == 0 ? 2 : 1;
    const char* find = kFinds[count % std::size(kFinds)];
    grant(call, find);
    // The record gets the multiplied sum, 600 on a lucky travel, while the reply names the plain
    // 300 beside its ratio.
    add(player["copper"], kCopper * ratio);
    // The game adds what was found by itself.
    call.reply = ValueMap{{"copper", kCopper},    {"copperCriRatio", ratio}, {"TeamExp", kTeamExp},
                          {"expCriRatio", ratio}, {"rewardIds", find},       {"curCopper", player["copper"]}};
    addTeamExp(call, kTeamExp * ratio);
    // Has to follow the assignment of the whole reply, which would wipe these fields. Its second
    // refresh also starts the wait when the point just spent came from a full set.
    tellPoints(call);
}

void buyPoints(ServerCall& call) {
    Value& player = call.player();
    kPurchases.refuseAtLimit(call);
    kPurchases.count(call);
    // The purchase is counted before its price is looked up, so the number in the key includes it.
    const int price = ServerTables::getParameter("travelBuyCost" + std::to_string(kPurchases.getCount(call)),
                                                 ServerTables::getParameter("maxTravelBuyCost", 1));
    pay(player["gold"], price, ReturnCodes::RET_NOT_ENOUGH_GOLD);
    // A whole set goes on top of what is left, so the points may pass the cap; time then brings
    // none until they fall below it.
    add(refreshPoints(player), mostPoints(player));
    tellPoints(call);
}

const ServerFunctions kFunctions{
    {"enterTravel", tellPoints},
    {"startTravel", travel},
    {"buyTravelPoints", buyPoints},
};

}  // namespace

}  // namespace Orvanta
