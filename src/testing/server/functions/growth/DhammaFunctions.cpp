// The six manuals: their levels, slots and stages, and the materials that are combined for them.
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/EquipmentRules.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

// Raises the manuals in the player's DhammaManager, where a manual's kind is its position in
// m_kinds. Levels cost copper and are bounded by the team's level; a stage needs its slots filled
// with materials, then copper. Changes to a manual go through changeManual, which stores the list
// and refreshes it, and the requests that change one end by telling the whole manager. Combining
// works on the stock of materials alone.
const ValueList& manualsOf(ServerCall& call) {
    return call.player()["DhammaManager"]["m_kinds"].asList();
}

// Works on a copy of the list and writes it back at the end. If the change throws a Refusal, the
// stored manuals stay as they were and refreshManuals isn't reached.
void changeManual(ServerCall& call, int kind, const std::function<void(Value& manual)>& change) {
    ValueList manuals = manualsOf(call);
    Value* manual = findRecordAt(manuals, kind);
    if (!manual) throw Refusal{ReturnCodes::RET_NOT_OK};
    change(*manual);
    call.player()["DhammaManager"]["m_kinds"] = manuals;
    refreshManuals(call.player()["DhammaManager"]);
}

void tellManuals(ServerCall& call) {
    for (const char* key : {"DhammaManager", "copper"}) call.reply[key] = call.player()[key];
    tellAllProperties(call);
}

// The highest level that the team allows; 0 while it is locked.
int levelLimit(ServerCall& call, int kind) {
    const int teamLevel = call.player()["teamLevel"].asInt();
    // Kinds count from 0 but parameters from 1, so kind 0 reads dhammaUnlock_1. With 20 there, a
    // team at level 25 gets the limit 25, and one at 15 gets 0, which makes raise refuse.
    return ServerTables::getParameter("dhammaUnlock_" + std::to_string(kind + 1), 1) <= teamLevel ? teamLevel
                                                                                                  : 0;
}

// Answers why it can't, or null.
const char* raise(ServerCall& call, int kind, int limit) {
    const Value* manual = findRecordAt(manualsOf(call), kind);
    const int cost = manual ? memberOf(*manual, "lvlCost").asInt() : 0;
    // A kind that isn't there has a cost of 0, so the first test returns before the null pointer
    // is followed.
    if (cost < 1 || memberOf(*manual, "curLevel").asInt() >= limit) return ReturnCodes::RET_NOT_OK;
    if (call.player()["copper"].asInt() < cost) return ReturnCodes::RET_NOT_ENOUGH_SILVER;
    add(call.player()["copper"], -cost);
    // This replaces the list that manual points into, so manual must not be used from here on.
    changeManual(call, kind, [](Value& raised) { add(raised["curLevel"], 1); });
    return nullptr;
}

void raiseOne(ServerCall& call) {
    const int kind = call.request["kind"].asInt();
    if (const char* code = raise(call, kind, levelLimit(call, kind))) throw Refusal{code};
    tellManuals(call);
}

// In rounds, so that the copper is spread evenly.
void raiseAll(ServerCall& call) {
    std::vector<int> limits;
    for (int kind = 0; kind < std::ssize(manualsOf(call)); ++kind) limits.push_back(levelLimit(call, kind));
    // With 30 copper and two manuals that cost 10 a level, the first round raises both and the
    // second just the first.
    const auto raiseEach = [&] {
        bool hasRisen = false;
        // The |= keeps calling raise after a success; a short-circuiting || could skip the manuals
        // that follow.
        for (int kind = 0; kind < std::ssize(limits); ++kind) hasRisen |= !raise(call, kind, limits[kind]);
        return hasRisen;
    };
    // The first round has to raise something, or the request is refused. Later ones run until a
    // round raises nothing, which ends because a rise costs at least 1 copper.
    if (!raiseEach()) throw Refusal{ReturnCodes::RET_NOT_OK};
    while (raiseEach()) continue;
    tellManuals(call);
}

void fillSlot(ServerCall& call) {
    changeManual(call, call.request["kind"].asInt(), [&call](Value& manual) {
        const int slot = call.request["slot"].asInt();
        ValueList marks = manual["curSlotEquipped"].asList();
        const Value* material = findRecordAt(manual["curSlots"].asList(), slot);
        // An empty name is a slot that asks for nothing. Marks are read by the same index, so the
        // list must be as long as curSlots.
        if (!material || material->asString().empty() || marks[slot].asInt() > 0)
            throw Refusal{ReturnCodes::RET_NOT_OK};
        takeMaterial(call.player()["materialMap"], material->asString(), 1);
        marks[slot] = 1;
        manual["curSlotEquipped"] = marks;
    });
    tellManuals(call);
}

void advance(ServerCall& call) {
    changeManual(call, call.request["kind"].asInt(), [&call](Value& manual) {
        const ValueList& slots = manual["curSlots"].asList();
        // An empty first slot means there is no stage to reach. Further on, empty slots are passed
        // over and named ones must be marked as filled.
        if (slots.front().asString().empty()) throw Refusal{ReturnCodes::RET_NOT_OK};
        for (std::size_t slot = 0; slot < slots.size(); ++slot)
            if (!slots[slot].asString().empty() && manual["curSlotEquipped"].asList()[slot].asInt() < 1)
                throw Refusal{ReturnCodes::RET_NOT_ENOUGH_MATERIAL};
        pay(call.player()["copper"], manual["forgeCost"].asInt(), ReturnCodes::RET_NOT_ENOUGH_SILVER);
        add(manual["curForge"], 1);
        manual["curSlotEquipped"] = ValueList();
    });
    tellManuals(call);
}

void combine(ServerCall& call) {
    const std::string id = call.request["id"].asString();
    const std::string recipe =
        ServerTables::findRow("data/common/Item.json", "ItemID", id)["combine"].asString();
    if (recipe.empty()) throw Refusal{ReturnCodes::RET_NOT_OK};
    Value& stock = call.player()["materialMap"];
    // A part is a count, a colon and an id: for "2:A,1:B", atoi stops at the colon and reads 2,
    // and the text behind it is A. One piece of the result is made.
    for (const std::string& part : splitToStringVector(recipe, ","))
        takeMaterial(stock, part.substr(part.find(':') + 1), std::atoi(part.c_str()));
    add(stock[id], 1);
}

const ServerFunctions kFunctions{
    {"dhammaUpgradeLevel", raiseOne}, {"oenKeyDhammaUpgradeLevel", raiseAll}, {"dhammaEquipSlot", fillSlot},
    {"dhammaForge", advance},         {"dhammaCombineMaterial", combine},
};

}  // namespace
}  // namespace Orvanta
