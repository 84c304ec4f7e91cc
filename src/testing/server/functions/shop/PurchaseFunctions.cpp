// Energy and copper: what there is, and more for gold.
#include "core/base/ClampedNumbers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

// Of the shakes of the money tree, by chance.
constexpr int kRates[] = {1, 1, 1, 1, 1, 1, 1, 2, 2, 5};

const DailyCounter kEnergyBuys("curEnergyBuyTimes", "maxEnergyBuyTimes", "vitalityBuyNumber");
const DailyCounter kCopperBuys("curCopperBuyTimes", "maxCopperBuyTimes", "copperBuyNumber");

// refreshEnergy goes first because it brings the energy up to date as well as giving the time
// left. Reading "energy" before it could tell an old amount.
void tellEnergy(ServerCall& call) {
    call.reply["leftTime"] = refreshEnergy(call.player());
    call.reply["curEnergy"] = call.player()["energy"];
}

void buyEnergy(ServerCall& call) {
    Value& player = call.player();
    kEnergyBuys.refuseAtLimit(call);
    // The row is chosen by the purchases already made today, so the first one looks for "0". When
    // the table has no row for a count, the purchase is refused even if the daily limit would
    // allow it.
    Value offer = ServerTables::findRow("data/vitalityPay/vitalityPay.json", "vitalityTime",
                                        std::to_string(kEnergyBuys.getCount(call)));
    if (offer.isNone()) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
    const int price = offer["vitalityPay"].asInt();
    const bool isHalved = findRunningActivity(player, ActivityType::HalfPriceEnergy);
    // Half of an odd price is rounded up: 25 becomes 13.
    pay(player["gold"], isHalved ? (price + 1) / 2 : price, ReturnCodes::RET_NOT_ENOUGH_GOLD);
    // Called for its effect alone, so that the bought energy is added to an up-to-date amount.
    refreshEnergy(player);
    add(player["energy"], offer["vitalityQuantity"].asInt());
    // Counted only after the price has been looked up and paid. The replies below therefore tell
    // the new number.
    kEnergyBuys.count(call);
    kEnergyBuys.tell(call);
    tellEnergy(call);
    call.reply["gold"] = player["gold"];
    call.reply["energyBuyTimes"] = kEnergyBuys.getCount(call);
}

// `name` begins the three parameters of its formula.
int perPacket(const std::string& name) {
    const auto part = [&](const char* ending) { return ServerTables::getParameter(name + ending, 1); };
    // With 10, 2 and 5 for base, a and b, this gives 10 * 2 + 5 = 25.
    return part("_base") * part("_a") + part("_b");
}

// One packet: finds its price, rolls the rate, takes the gold and adds the copper. It counts
// itself at the end, so the next shake in the same request already pays the price of the next row.
ValueMap shake(ServerCall& call) {
    Value& player = call.player();
    const ValueList rows = readOwnRows("copperPrices");
    const std::size_t count = kCopperBuys.getCount(call);
    // The listed rows cover the first shakes of the day and the formula the later ones. With three
    // rows, counts 0 to 2 use the list and the fourth shake the formula.
    Value row = count < rows.size()
                    ? rows[count]
                    : ValueMap{{"gold", perPacket("payCopperCost")}, {"copper", perPacket("payCopperGet")}};
    // Seven of the ten entries give 1, two give 2 and one gives 5, so a shake brings 1.6 times the
    // listed copper on average.
    const int rate = kRates[roll(player, std::size(kRates))];
    // Clamped, since a large amount times 5 could overflow an int.
    const int copper = clampedProduct(row["copper"].asInt(), rate);
    pay(player["gold"], row["gold"].asInt(), ReturnCodes::RET_NOT_ENOUGH_GOLD);
    add(player["copper"], copper);
    kCopperBuys.count(call);
    return {{"copper", copper}, {"rate", rate}};
}

void buyCopper(ServerCall& call) {
    const int packets = call.request["number"].asInt();
    if (packets < 1) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    kCopperBuys.refuseAtLimit(call);
    // The whole number is checked before the first shake, so a request for 10 with 3 left is
    // refused and not cut short. With none left, the line above has already answered with its own
    // code.
    if (packets > kCopperBuys.getLeft(call)) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TEN_TIMES};
    ValueList shakes;
    for (int i = 0; i < packets; ++i) shakes.push_back(shake(call));
    call.reply["buyList"] = shakes;
    kCopperBuys.tell(call);
    tellMoney(call);
}

// Today's: 1 for each that is claimed.
Value& getChests(ServerCall& call) {
    Value& player = call.player();
    // The first call after midnight finds an old time in the record and empties the list; later
    // calls that day leave it alone. The result refers into the record, so claimChest can write
    // through it.
    if (std::exchange(player["copperNextFreshTime"], startOfNextDay()).asInt() != startOfNextDay())
        player["box_reward"]["buy_copper"] = ValueList();
    return player["box_reward"]["buy_copper"];
}

// Asking is enough to start the new day's chests, because getChests resets them on the way.
void tellTree(ServerCall& call) {
    call.reply["box_reward"]["buy_copper"] = getChests(call);
    call.reply["copperNextFreshTime"] = startOfNextDay();
    kCopperBuys.tell(call);
}

void claimChest(ServerCall& call) {
    ValueList chests = readOwnRows("copperChests");
    const int index = call.request["index"].asInt();
    if (index < 0 || index >= std::ssize(chests)) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // Chests open by the number of shakes made today, which the chest's "times" must not exceed.
    if (kCopperBuys.getCount(call) < chests[index]["times"].asInt()) throw Refusal{StandInCodes::kTooEarly};
    ValueList states = getChests(call).asList();
    // The list may be empty or shorter than the table, so it is filled up with zeros before it is
    // indexed. Claiming the third of four chests on a new day gives 0, 0, 1, 0.
    states.resize(chests.size(), 0);
    if (std::exchange(states[index], 1).asInt() != 0) throw Refusal{StandInCodes::kClaimedAlready};
    // Works on a copy until here, so a refused claim leaves the record as it was.
    getChests(call) = states;
    grantToMerge(call, chests[index]["rewards"].asString());
}

void tellTreeTables(ServerCall& call) {
    call.reply["buy_copper"] = readOwnRows("copperPrices");
    call.reply["buy_copper_box"] = readOwnRows("copperChests");
}

const ServerFunctions kFunctions{
    {"updateCurEnergy", tellEnergy},
    {"getCurEnergyLeftTime", tellEnergy},
    {"getCurEnergyBuyTimes", [](ServerCall& call) { kEnergyBuys.tell(call); }},
    {"getCurCopperBuyTimes", [](ServerCall& call) { kCopperBuys.tell(call); }},
    {"buyEnergy", buyEnergy},
    {"buyCopper", buyCopper},
    {"refreshBuyCopperData", tellTree},
    {"getBuyCopperChestReward", claimChest},
    {"record moneyTree", tellTree},
    {"config moneyTree", tellTreeTables},
};

}  // namespace
}  // namespace Orvanta
