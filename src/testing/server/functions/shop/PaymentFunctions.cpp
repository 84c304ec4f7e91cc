// The charge shop: products, orders, and all that a payment brings.
#include <random>

#include "record/types/StoreProductData.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Takes an order from its making to the credited purchase. makeOrder notes product and time under
// a new id, and confirmOrder later looks the id up, has creditOrder hand out everything once and
// keeps the answer for repeated questions. The order maps, the charge totals and the cards are all
// kept in the player's record. Within creditOrder the order of steps matters, since giveGold marks
// the product as bought.
constexpr int kVipPointsOfMoney = 10;

void listProducts(ServerCall& call) {
    call.reply["shopSellList"] = readOwnRows("products");
}

void makeOrder(ServerCall& call) {
    // The id goes out as "extension" too, so the game can hand it back in place of a receipt.
    const std::string id = "order" + std::to_string(std::random_device()());
    Value& player = call.player();
    player["orders"][id] = call.request["Product_Id"];
    player["ordersMadeAt"][id] = serverTime();
    // Without a delay no time is noted, and confirmOrder then has nothing to wait for.
    if (const int delay = player["publisherDelay"].asInt(); delay > 0)
        player["ordersPaidAt"][id] = serverTime() + delay;
    call.reply["result"] = ValueMap{{"orderId", id}, {"extension", id}};
}

// The event doubles the base gold only, never the bonus. With a base of 100, a first bonus of 100
// and a later one of 10, the first purchase gives 200, the next 110, and a first one during the
// event 300.
void giveGold(Value& player, Value& product) {
    Value& boughtAt = player["charge_item_time_map"][product["itemId"].asString()];
    // Must be read before the next line, which writes the time through the same reference and so
    // ends the first purchase.
    const bool isFirst = product["double_open"].asInt() != 0 && boughtAt.isNone();
    boughtAt = serverTime();
    add(player["gold"],
        product["Gold_Coin"].asInt() * (findRunningActivity(player, ActivityType::DoubleCharge) ? 2 : 1));
    add(player["gold"], product[isFirst ? "double_Gold_Coin" : "additional_Gold_Coin"].asInt());
}

void countCharge(Value& player, int price) {
    Value& charge = player["charge"];
    // The stored end of day differs from the coming midnight on the first charge of a new day. The
    // day's sum then starts again from 0, before the price is added.
    if (std::exchange(charge["dayEnd"], startOfNextDay()).asInt() != startOfNextDay())
        charge["charge_dayPrice"] = 0;
    for (const char* total : {"charge_totalPrice", "charge_dayPrice"}) add(charge[total], price);
    add(player["statistics_chargeTimes"], 1);
    Value& tiers = player["chargeRewards"];
    // Runs after the totals have grown, so this very payment can open a tier: with 25 paid before
    // and 6 now, a tier at 30 goes from 0 to 1. Tiers with any other status are left alone. Only
    // keys that exist are written, so the loop's map does not grow.
    for (const auto& entry : tiers.asMap()) {
        Value& tier = tiers[entry.first];
        if (tier["status"].asInt() == 0 && tier["money"].asInt() <= charge["charge_totalPrice"].asInt())
            tier["status"] = 1;
    }
}

// Welfare cards lie under their type, the others under their product's id. A purchase's gift is claimed with
// that of the day: it comes by mail when the next purchase would take it away, or the day's is taken already.
void giveCard(Value& player, Value& product) {
    const std::string id = product["itemId"].asString();
    Value welfare = ServerTables::findRow("stand-in/tables/welfareCards.json", "item_id", id);
    const bool isWelfare = !welfare.isNone();
    Value& card = player["card_map"][isWelfare ? welfare["type"].asString() : id];
    const int nextGift = memberOf(card, "next_reward_time").asInt();
    // A next gift that lies in the future means that today's has been taken.
    const bool hasTodaysGift = nextGift > serverTime();
    // A second purchase before the first gift is claimed sends one gift by mail and leaves the
    // status at 1 for the other. So two purchases bring two gifts.
    if (isWelfare && (hasTodaysGift || card["buyStatus"].asInt() == 1))
        sendMail(player, {"Your welfare card", "You have bought it again, and this goes with it.",
                          "The mayor", card["buy_reward"].asString()});
    const int days = product["days"].asInt();
    // Days are added to whichever is later, the card's end or now: 30 days on a card with 5 left
    // give 35, and on an expired one 30. A product without days gives -1, a card with no end.
    card["end_time"] =
        days > 0 ? std::max(card["end_time"].asInt(), serverTime()) + days * kSecondsOfDay : -1;
    // Status 1 means that the purchase's gift still waits to be claimed, 2 that it has gone out by
    // mail.
    merge(card, isWelfare ? ValueMap{{"buyStatus", hasTodaysGift ? 2 : 1}, {"next_reward_time", nextGift}}
                          : ValueMap{{"type", product["ItemType"]}});
}

// Its gifts are gold, which the game learns of with the total. The publisher may confirm a payment later.
void redeemLimitedOffer(ServerCall& call, int orderedAt) {
    Value& offer = call.player()["limitTimeCharge"];
    // The time of the order counts, not that of the confirmation, so a late publisher does not
    // cost the player the offer.
    if (!offer["haveLimitTimeCharge"].asBool() || offer["limitTimeChargeEndTime"].asInt() < orderedAt) return;
    grantAside(call, offer["limitTimeChargeRewards"].asString());
    offer["limitTimeChargeEndTime"] = -1;
    // The reply is filled while the flag is still true, and only then is it cleared in the record,
    // so that the next order does not get the gifts again.
    merge(call.reply, offer);
    offer["haveLimitTimeCharge"] = false;
}

void creditOrder(ServerCall& call, const std::string& orderId) {
    Value& player = call.player();
    const std::string id = player["orders"][orderId].asString();
    Value product = ServerTables::findRow("stand-in/tables/products.json", "itemId", id);
    // Refuses before anything is credited, and confirmOrder then stores no answer for the order.
    if (product.isNone()) throw Refusal{ReturnCodes::RET_VERIFY_FAILED};
    const int price = product["price"].asInt();
    // Has to be asked before giveGold, which enters the product into this map.
    const bool isOwned = player["charge_item_time_map"].asMap().contains(id);
    // The mail only explains; the order is credited like any other afterwards.
    if (isOwned && StoreProductData{.ItemType = product["ItemType"].asInt()}.isSoldOnce())
        sendMail(player,
                 {"Paid twice", "You have this already, so we give you gold for the money.", "The mayor"});
    giveGold(player, product);
    // A price of 6 brings 60 points.
    addVipPoints(player, price * kVipPointsOfMoney);
    countCharge(player, price);
    const int type = product["ItemType"].asInt();
    if (type == StoreProductData::kTimedCard || type == StoreProductData::kForeverCard)
        giveCard(player, product);
    if (type == StoreProductData::kGrowthFund) call.reply["GrowthMoney"] = player["growthMoney"] = price;
    const int orderedAt = player["ordersMadeAt"][orderId].asInt();
    redeemLimitedOffer(call, orderedAt);
    tellVipLimits(call);

    // Both gold fields hold the base amount, without bonus or doubling. verifyReceipt tells the
    // full gain.
    merge(call.reply, ValueMap{{"BuyGlodCount", product["Gold_Coin"]},
                               {"cur_charge_gold", product["Gold_Coin"]},
                               {"cur_charge_price", price}});
    countChargeForActivities(player, product["Gold_Coin"].asInt(), orderedAt);
    call.reply["notifyInfoMap"]["chargeUserCount"] = player["chargeUserCount"].asString();
}

// It takes the pay screen's word for a payment, unless the record has a "publisherDelay" in seconds, and
// tells whoever asks again of the same purchase. What the player has is that of now.
void confirmOrder(ServerCall& call, const std::string& orderId) {
    Value& player = call.player();
    // With a delay of 30, an order made at 1000 is refused until 1030.
    if (serverTime() < memberOf(player["ordersPaidAt"], orderId).asInt())
        throw Refusal{ReturnCodes::RET_VERIFY_FAILED};
    // The stored answer is what keeps an order from being credited twice. If creditOrder throws,
    // nothing is stored, and a later question tries again.
    if (player["orderAnswers"][orderId].isNone()) {
        creditOrder(call, orderId);
        player["orderAnswers"][orderId] = call.reply;
    }
    call.reply = player["orderAnswers"][orderId];
    // From here on, present values lie over the stored answer. They are not part of what was
    // stored, so a repeated question gets today's gold and cards with the old purchase.
    merge(call.reply, player["charge"]);
    merge(call.reply, ValueMap{{"curGold", player["gold"]},
                               {"vipLevel", player["vipLev"]},
                               {"chargeTimes", player["statistics_chargeTimes"]}});
    for (const char* key : {"charge_item_time_map", "vipExp", "chargeRewards", "card_map", "activityMap"})
        call.reply[key] = player[key];
}

// No app store can be asked here: an order's id stands for its receipt.
void verifyReceipt(ServerCall& call) {
    // Taken before the order is confirmed, so that the difference covers every source of gold in
    // it. For an order credited earlier it is 0.
    const int gold = call.player()["gold"].asInt();
    confirmOrder(call, call.request["data"].asString());
    call.reply["addCoin"] = call.player()["gold"].asInt() - gold;
}

const ServerFunctions kFunctions{
    {"payment/getSaleInfo", listProducts},
    {"payment/tovixpay", makeOrder},
    {"checkPay", [](ServerCall& call) { confirmOrder(call, call.request["order_id"].asString()); }},
    {"payVerify", verifyReceipt},
};

}  // namespace

}  // namespace Orvanta
