// Selling what is in the bag.
#include "testing/server/PlayerRules.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"

namespace Orvanta {
namespace {

// `kind` names the two factors by which its rarity makes the price of a thing.
void payOut(ServerCall& call, const std::string& id, int count, const std::string& kind) {
    constexpr int kGold = 1;
    Value item = ServerTables::findRow("data/common/Item.json", "ItemID", id);
    // With factors 100 and 50, a thing of rarity 3 brings 3 * 100 + 50 = 350, and four of them
    // 1400. Missing factors count as 0.
    const int price = item["Rarity"].asInt() * ServerTables::getParameter("sell_" + kind + "_a", 0) +
                      ServerTables::getParameter("sell_" + kind + "_b", 0);
    // Price type 1 pays in gold, any other in copper.
    add(call.player()[item["PriceType"].asInt() == kGold ? "gold" : "copper"], price * count);
    call.reply["totalPrice"] = price * count;
}

void sell(ServerCall& call, const char* map, const char* kind) {
    const std::string id = call.request["objId"].asString();
    const int count = call.request["count"].asInt();
    // The things are taken before the money is given, so whoever has too few is refused without
    // being paid.
    pay(call.player()[map][id], count, ReturnCodes::RET_NOT_ENOUGH_ITEM);
    payOut(call, id, count, kind);
}

void sellItem(ServerCall& call) {
    sell(call, "itemMap", "item");
}

void sellMaterial(ServerCall& call) {
    sell(call, "materialMap", "material");
}

void sellFragment(ServerCall& call) {
    sell(call, "fragmentMap", "fragment");
}

void sellEquip(ServerCall& call) {
    const std::string id = call.request["equipId"].asString();
    // This is a copy of the player's map; the sale reaches the record only when it is written back
    // at the end.
    ValueMap owned = call.player()["equipMap"].asMap();
    const auto equip = owned.find(id);
    if (equip == owned.end()) throw Refusal{ReturnCodes::RET_EQUIP_NOT_EXIST};
    // Has to come before the erasing, which would leave `equip` pointing at nothing. Equipment is
    // sold one piece at a time, so the count is 1.
    payOut(call, equip->second["infoId"].asString(), 1, "equip");
    owned.erase(equip);
    call.player()["equipMap"] = owned;
}

const ServerFunctions kFunctions{
    {"sellItem", sellItem},
    {"sellMaterial", sellMaterial},
    {"sellFragment", sellFragment},
    {"sellEquip", sellEquip},
};

}  // namespace
}  // namespace Orvanta
