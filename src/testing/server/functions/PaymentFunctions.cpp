// The charge shop: products, orders, and gold for what has been paid.
#include <random>

#include "testing/server/PlayerRules.h"
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

struct Product {
    const char* id;
    const char* name;
    int price;
    int gold;
};
// An order stores the id of its product, and confirmOrder looks it up here. Ids must therefore
// differ from each other and from "done", and an open order can't be confirmed once its product's
// id has changed.
constexpr Product kProducts[] = {{"gold60", "A purse of gold", 6, 60},
                                 {"gold300", "A bag of gold", 30, 300},
                                 {"gold980", "A chest of gold", 98, 980}};

void listProducts(ServerCall& call) {
    ValueList products;
    for (const Product& product : kProducts) {
        products.push_back(ValueMap{{"itemId", product.id},
                                    {"ItemType", 1},
                                    {"ItemName", product.name},
                                    {"SrcName", "UI/item/gold.png"},
                                    {"price", product.price},
                                    {"Gold_Coin", product.gold},
                                    {"double_open", 1},
                                    {"double_Gold_Coin", product.gold}});
    }
    call.reply["shopSellList"] = products;
}

// Notes in the player's record which product the new order is for; confirmOrder pays out by that
// note. The product isn't looked up yet, so an unknown one is refused only at the confirmation.
void makeOrder(ServerCall& call) {
    const std::string id = "order" + std::to_string(std::random_device()());
    call.player()["orders"][id] = call.request["Product_Id"];
    call.reply["result"] = ValueMap{{"orderId", id}, {"extension", id}};
}

// It takes the pay screen's word for it.
void confirmOrder(ServerCall& call) {
    Value& player = call.player();
    // An unknown order id creates an empty entry here, which matches no product and is refused
    // below.
    Value& order = player["orders"][call.request["order_id"].asString()];
    const auto product = std::ranges::find(kProducts, order.asString(), &Product::id);
    if (product == std::end(kProducts)) throw Refusal{ReturnCodes::RET_VERIFY_FAILED};
    // Once marked, the order no longer names a product, so a second confirmation is refused and
    // the gold is given once.
    order = "done";
    player["charge_item_time_map"][product->id] = static_cast<int>(now());
    // For "gold300" a player with 50 gold ends at 350, with one more charge counted and 30 added
    // to the total price.
    add(player["gold"], product->gold);
    add(player["statistics_chargeTimes"], 1);
    add(player["charge"]["charge_totalPrice"], product->price);
    // Read after the additions: "curGold" and "charge_totalPrice" are the new totals, while the
    // last three members tell of this order alone.
    call.reply["charge_item_time_map"] = player["charge_item_time_map"];
    call.reply["curGold"] = player["gold"];
    call.reply["chargeTimes"] = player["statistics_chargeTimes"];
    call.reply["charge_totalPrice"] = player["charge"]["charge_totalPrice"];
    call.reply["BuyGlodCount"] = product->gold;
    call.reply["cur_charge_gold"] = product->gold;
    call.reply["cur_charge_price"] = product->price;
}

const ServerFunctions kFunctions{
    {"payment/getSaleInfo", listProducts},
    {"payment/tovixpay", makeOrder},
    {"checkPay", confirmOrder},
};

}  // namespace
}  // namespace Orvanta
