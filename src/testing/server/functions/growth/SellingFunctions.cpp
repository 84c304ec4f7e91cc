// Selling what is in the bag, and opening its boxes.
#include "core/base/ClampedNumbers.h"
#include "server/transport/ReturnCodes.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/EquipmentRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Returned by value, so callers can index the row with [] without touching the table.
Value findItem(const std::string& id) {
    return ServerTables::findRow("data/common/Item.json", "ItemID", id);
}

// The game credits the same by itself, so the reply names no money.
void payOut(ServerCall& call, Value item, int total) {
    // Which coin is paid depends on the item's row. For a coin other than gold or copper nothing
    // is credited, though the total is still told.
    const CoinType coin = getSellingCoin(item);
    if (coin == CoinType::Gold || coin == CoinType::Copper)
        add(call.player()[coin == CoinType::Gold ? "gold" : "copper"], total);
    call.reply["totalPrice"] = total;
}

// One function for all the stacked goods: map names the bag in the player's record, whose entries
// are counts by item id.
void sell(ServerCall& call, const char* map) {
    const std::string id = call.request["objId"].asString();
    const int count = call.request["count"].asInt();
    // The count is taken out of the bag before the money is credited, so a sale of more than the
    // player owns ends here.
    pay(call.player()[map][id], count, ReturnCodes::RET_NOT_ENOUGH_ITEM);
    Value item = findItem(id);
    // A price of 30 and a count of 4 pay 120. The clamped product keeps a large sale from
    // overflowing the int.
    payOut(call, item, clampedProduct(getSellingPrice(item), count));
}

// Equipment is kept as one record for each piece, not as a count, so a sale checks and erases that
// record. A worn piece is refused, as the character would go on pointing at it.
void sellEquip(ServerCall& call) {
    const std::string id = call.request["equipId"].asString();
    Value piece = call.player()["equipMap"][id];
    if (piece.isNone()) throw Refusal{ReturnCodes::RET_EQUIP_NOT_EXIST};
    if (isWorn(call.player(), Value(id))) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value item = findItem(piece["infoId"].asString());
    // The piece's own rarity sets the price; the rarity in the item's row counts only when the
    // piece has none.
    payOut(call, item,
           getSellingPrice(item, (piece["rarity"].isNone() ? item["Rarity"] : piece["rarity"]).asInt()));
    eraseMember(call.player()["equipMap"], id);
}

// The rewards of a kind of box come in turn.
void openBoxes(ServerCall& call) {
    const std::string id = call.request["boxId"].asString();
    const int count = call.request["openNum"].asInt();
    const ValueList contents =
        ServerTables::findRow("stand-in/treasureBoxes.json", "id", id)["rewards"].asList();
    // An empty list must stop here, because its size is the divisor of the remainder below.
    if (contents.empty() || count < 1) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value& player = call.player();
    // All the boxes are paid for at once, before the first reward is granted.
    pay(player["ownTreasureBoxMap"][id], count, ReturnCodes::RET_NOT_ENOUGH_ITEM);
    ValueList rewards;
    for (int box = 0; box < count; ++box) {
        // The counter of opened boxes picks the reward. With three rewards and a counter of 4, two
        // boxes give entries 1 and 2. The counter is one for all kinds of boxes, so opening
        // another kind moves the turn too.
        rewards.push_back(contents[player["openedBoxes"].asUnsigned() % contents.size()]);
        add(player["openedBoxes"], 1);
        grant(call, rewards.back().asString());
    }
    // The game adds the rewards as it shows them: told as gains too, they would count twice.
    call.reply =
        ValueMap{{"totalRewardList", rewards}, {"boxId", id}, {"boxNum", player["ownTreasureBoxMap"][id]}};
}

// The six stacked kinds differ only in the bag they sell from. Equipment has its own function
// because of its single records.
const ServerFunctions kFunctions{
    {"sellItem", [](ServerCall& call) { sell(call, "itemMap"); }},
    {"sellMaterial", [](ServerCall& call) { sell(call, "materialMap"); }},
    {"sellFragment", [](ServerCall& call) { sell(call, "fragmentMap"); }},
    {"sellPetGem", [](ServerCall& call) { sell(call, "ownPetGemMap"); }},
    {"sellExtraItem", [](ServerCall& call) { sell(call, "ownExtraItemMap"); }},
    {"sellTreasureBox", [](ServerCall& call) { sell(call, "ownTreasureBoxMap"); }},
    {"sellEquip", sellEquip},
    {"openTreasureBox", openBoxes},
};

}  // namespace

}  // namespace Orvanta
