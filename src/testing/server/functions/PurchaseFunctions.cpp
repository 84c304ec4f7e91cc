// Energy and copper: what there is, and more for gold.
#include "core/base/ClampedNumbers.h"
#include "testing/server/DailyCounter.h"
#include "testing/server/PlayerRules.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"

namespace Orvanta {
namespace {

const DailyCounter kEnergyBuys("curEnergyBuyTimes", "maxEnergyBuyTimes", "vitalityBuyNumber");
const DailyCounter kCopperBuys("curCopperBuyTimes", "maxCopperBuyTimes", "copperBuyNumber");

void tellEnergy(ServerCall& call) {
    // The refresh comes before the energy is read, so that both members describe the same moment.
    call.reply["leftTime"] = refreshEnergy(call.player());
    call.reply["curEnergy"] = call.player()["energy"];
}

void buyEnergy(ServerCall& call) {
    Value& player = call.player();
    kEnergyBuys.refuseAtLimit(call);
    // The offer depends on how many purchases came before this one, so it has to be looked up
    // before kEnergyBuys.count.
    Value offer = ServerTables::findRow("data/vitalityPay/vitalityPay.json", "vitalityTime",
                                        std::to_string(kEnergyBuys.getCount(call)));
    // A count for which the table has no row ends the buying, before any gold is taken.
    if (offer.isNone()) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
    pay(player["gold"], offer["vitalityPay"].asInt(), ReturnCodes::RET_NOT_ENOUGH_GOLD);
    // The refresh works on the energy as it was, without what has just been bought.
    refreshEnergy(player);
    add(player["energy"], offer["vitalityQuantity"].asInt());
    kEnergyBuys.count(call);
    kEnergyBuys.tell(call);
    tellEnergy(call);
    call.reply["gold"] = player["gold"];
    // Asked again after counting, so that it includes this purchase.
    call.reply["energyBuyTimes"] = kEnergyBuys.getCount(call);
}

// `name` begins the three parameters of its formula.
int perPacket(const std::string& name) {
    const auto part = [&](const char* ending) { return ServerTables::getParameter(name + ending, 1); };
    // With 10, 2 and 5 a packet comes to 10 * 2 + 5 = 25. A missing parameter counts as 1, so with
    // none of them it is 2.
    return part("_base") * part("_a") + part("_b");
}

void buyCopper(ServerCall& call) {
    Value& player = call.player();
    const int packets = call.request["number"].asInt();
    // Zero or less must not reach the products below, where a negative number would turn the cost
    // around.
    if (packets < 1) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    kCopperBuys.refuseAtLimit(call);
    // A player with some purchases left may still ask for too many: 5 packets with 3 left are
    // refused whole, not cut to 3.
    if (packets > kCopperBuys.getLeft(call)) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TEN_TIMES};
    // Payment stands before the copper and the counting, so a player short of gold gets neither.
    pay(player["gold"], clampedProduct(packets, perPacket("payCopperCost")),
        ReturnCodes::RET_NOT_ENOUGH_GOLD);
    add(player["copper"], clampedProduct(packets, perPacket("payCopperGet")));
    kCopperBuys.count(call, packets);
    kCopperBuys.tell(call);
    for (const char* key : {"gold", "copper"}) call.reply[key] = player[key];
}

const ServerFunctions kFunctions{
    {"updateCurEnergy", tellEnergy},
    {"getCurEnergyLeftTime", tellEnergy},
    {"getCurEnergyBuyTimes", [](ServerCall& call) { kEnergyBuys.tell(call); }},
    {"getCurCopperBuyTimes", [](ServerCall& call) { kCopperBuys.tell(call); }},
    {"buyEnergy", buyEnergy},
    {"buyCopper", buyCopper},
};

}  // namespace
}  // namespace Orvanta
