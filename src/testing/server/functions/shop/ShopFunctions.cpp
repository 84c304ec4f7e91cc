// The random shops, the item shop and raid tickets.
#include "player/money/Payment.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ServerGuild.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Runs the shops whose stock renews itself, the plain item shop and the sale of raid tickets. For
// the renewing shops the request's id selects an entry of kShops, and getState leads to that
// shop's part of the player's record: when it was stocked and what has been bought since. Lock,
// discount and remaining number are worked out from this on each call, for listing and buying
// alike, so both follow the same rules.
constexpr int kRestockSeconds = 6 * 3600;
// Counted from the restock, so reduced prices hold for the first of the six hours only.
constexpr int kDiscountSeconds = 3600;

const DailyCounter kTownRefreshes("curRandomShopRefreshTime", "maxRandomShopRefreshTime",
                                  "shopRefreshFreeTimes");
const DailyCounter kPvpRefreshes("curPVPShopRefreshTime", "maxPVPShopRefreshTime", "shopRefreshFreeTimes");
const DailyCounter kDuelRefreshes("curPVEDuelShopRefreshTime", "maxPVEDuelShopRefreshTime",
                                  "shopRefreshFreeTimes");
const DailyCounter kGuildRefreshes("curGuildShopRefreshTime", "maxGuildShopRefreshTime", 0);

// The star takes the place of the shop's id in the path that getState follows.
const KeptTime kStockedAt("shops/*/stockedAt");

// The id is text, as it comes in the request. The counter must not be null, since tellGoods and
// refreshGoods use it without asking.
struct Shop {
    const char* id;
    const char* table;
    const DailyCounter* freeRefreshes;
};

const Shop kShops[] = {
    {"0", "data/shop/randomShopInfo.json", &kTownRefreshes},
    {"4", "data/shop/pvpRandomShopInfo.json", &kPvpRefreshes},
    {"5", "data/guild/guildRandomShopInfo.json", &kGuildRefreshes},
    {"6", "data/shop/expeditionRandomShopInfo.json", &kDuelRefreshes},
};

const Shop& findShop(ServerCall& call) {
    // The request's id is a std::string, so this compares the text and not the pointers. An id
    // that is not listed is refused, which covers every function that goes through here.
    const auto shop = std::ranges::find(kShops, call.request["id"].asString(), &Shop::id);
    if (shop == std::end(kShops)) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return *shop;
}

// The guild level that the goods still wait for, or 0.
int getLock(ServerCall& call, Value& row) {
    const int level = row["unlock_level"].asInt();
    // Goods without a level never ask for the guild. With level 3, a guild at 2 gives 3 and one at
    // 3 gives 0.
    return level > 0 && ServerGuild::getLevelOfCaller(call) < level ? level : 0;
}

// "stockedAt", and by item what is "bought" since.
Value& getState(ServerCall& call) {
    return call.player()["shops"][findShop(call).id];
}

// Replaces the whole state, which also forgets what was "bought": all limits are full again and
// the discount hour starts anew.
void restock(ServerCall& call) {
    getState(call) = ValueMap{{"stockedAt", serverTime()}};
}

int getDiscountEnd(ServerCall& call) {
    return getState(call)["stockedAt"].asInt() + kDiscountSeconds;
}

bool isDiscounted(ServerCall& call, Value& row) {
    return row["discount"].asInt() > 0 && serverTime() < getDiscountEnd(call);
}

// The limit counts purchases since the last restock, not pieces: with a limit of 5 and two bought,
// 3 are left, whatever "Num" says.
int getLeft(ServerCall& call, Value& row) {
    return row["LimitNum"].asInt() - getState(call)["bought"][row["ItemId"].asString()].asInt();
}

void tellGoods(ServerCall& call) {
    ValueList offers = readRows(findShop(call).table);
    ValueList stock;
    for (Value& row : offers) {
        stock.push_back(ValueMap{{"ItemId", row["ItemId"]},
                                 {"LimitNum", row["LimitNum"]},
                                 {"leftNum", getLeft(call, row)},
                                 {"unlock_level", getLock(call, row)}});
        // The reply has an "endTime" only if at least one item is reduced. Once the hour is over,
        // the discount is set to 0 in the answer, so that the game shows the price buyRandomItem
        // will take.
        if (isDiscounted(call, row))
            call.reply["endTime"] = row["endTime"] = getDiscountEnd(call);
        else
            row["discount"] = 0;
    }
    const DailyCounter& refreshes = *findShop(call).freeRefreshes;
    merge(call.reply,
          ValueMap{{"shopSellList", offers},
                   {"soldList", stock},
                   {"leftTime", getState(call)["stockedAt"].asInt() + kRestockSeconds - serverTime()},
                   {"needTime", kRestockSeconds},
                   {"leftRefreshTimes", refreshes.getLeft(call)},
                   {"maxRefreshTimes", refreshes.getLeft(call) + refreshes.getCount(call)},
                   {"gold", call.player()["gold"]}});
}

void listGoods(ServerCall& call) {
    // Restocks at six hours exactly, before the goods are told. The time left in the answer is
    // therefore above 0 here.
    if (getState(call)["stockedAt"].asInt() + kRestockSeconds <= serverTime()) restock(call);
    tellGoods(call);
}

void refreshGoods(ServerCall& call) {
    const DailyCounter& refreshes = *findShop(call).freeRefreshes;
    // Free refreshes are used up first, and only then does one cost gold. The restock comes after
    // the payment, so a refusal there leaves the goods as they were.
    refreshes.getLeft(call) > 0 ? refreshes.count(call)
                                : payPrice(call.player(), static_cast<int>(CoinType::Gold),
                                           ServerTables::getParameter("Refresh_basic", 1));
    restock(call);
    tellGoods(call);
}

// The game pays and adds the same by itself.
void sell(ServerCall& call, Value& row, int price) {
    payPrice(call.player(), row["PriceType"].asInt(), price);
    grantAside(call, row["ItemId"].asString() + ":" + row["Num"].asString());
}

// Checks limit, lock and discount again at the moment of buying, as the list the player sees may
// be older than the last restock or the discount hour.
void buyRandomItem(ServerCall& call) {
    const std::string id = call.request["itemId"].asString();
    Value row = ServerTables::findRow(findShop(call).table, "ItemId", id);
    if (getLeft(call, row) < 1 || getLock(call, row) > 0) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    sell(call, row, row[isDiscounted(call, row) ? "offPrice" : "Price"].asInt());
    // Counted after the sale, so a refused payment uses up nothing, and before the reply, so that
    // "leftBuyTimes" already includes this purchase.
    add(getState(call)["bought"][id], 1);
    Value& purchases = call.player()["curDayStatis"]["curDayShopBuyTimes"];
    add(purchases, 1);
    // Takes the place of whatever the reply held until now.
    call.reply = ValueMap{
        {"leftBuyTimes", getLeft(call, row)}, {"maxBuyTimes", row["LimitNum"]}, {"shopBuyTimes", purchases}};
}

// Has one fixed price and keeps no state: neither limit, lock nor discount applies.
void buyItem(ServerCall& call) {
    Value row = ServerTables::findRow("data/shop/shopInfo.json", "ItemId", call.request["itemId"].asString());
    sell(call, row, row["Price"].asInt());
}

void buyTicket(ServerCall& call) {
    Value& player = call.player();
    // Paid before the ticket is added, so too little gold brings none. Each call sells one.
    pay(player["gold"], ServerTables::getParameter("challengeTicketPrice", 1),
        ReturnCodes::RET_NOT_ENOUGH_GOLD);
    add(player["materialMap"]["ChallengeTicket"], 1);
    call.reply =
        ValueMap{{"goldNum", player["gold"]}, {"ticketNum", player["materialMap"]["ChallengeTicket"]}};
}

// The first two names share listGoods, so merely asking for the refresh time can restock a shop.
const ServerFunctions kFunctions{
    {"getRandomSoldList", listGoods},
    {"getLastShopRefreshTime", listGoods},
    {"refreshShopList", refreshGoods},
    {"buyRandomItem", buyRandomItem},
    {"buyItem", buyItem},
    {"stage/buyTeamTicket", buyTicket},
};

}  // namespace

}  // namespace Orvanta
