// What items that are used up bring: a character's experience, or energy.
#include "app/start/BuildSwitches.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

constexpr int kExpOfLevel = 300;
constexpr char kTea[] = "Consumables_tea";
constexpr int kEnergyOfTea = 30;

void useUp(ServerCall& call, const std::string& itemId, int count) {
    if (count < 1) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    pay(call.player()["itemMap"][itemId], count, ReturnCodes::RET_NOT_ENOUGH_ITEM);
}

// A character stops at the team's level, and keeps the rest for later.
void addCharacterExp(ServerCall& call, const Value& characterId, int gain) {
    Value& character = findCharacter(call, characterId.asString());
    Value& level = character["level"];
    Value& experience = character["exp"];
    add(experience, gain);
    while (experience.asInt() >= kExpOfLevel && level.asInt() < call.player()["teamLevel"].asInt()) {
        add(experience, -kExpOfLevel);
        add(level, 1);
    }
    merge(call.reply, ValueMap{{"level", level}, {"exp", experience}});
}

void useUpScrolls(ServerCall& call, const std::string& itemId, int count) {
    if (!itemId.starts_with("Consumables_exp")) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    useUp(call, itemId, count);
    call.reply["exp_map"][itemId] = call.player()["itemMap"][itemId];
}

// The older window counts every scroll alike.
void readOneKind(ServerCall& call) {
    const int count = call.request["count"].asInt();
    useUpScrolls(call, call.request["id"].asString(), count);
    addCharacterExp(call, call.request["characterId"], count * getExpScrollExp());
    call.reply["num"] = count;
}

// Its body is that of a reinforcement.
void readSeveralKinds(ServerCall& call) {
    for (const auto& [id, count] : call.request["materialMap"].asMap()) {
        useUpScrolls(call, id, count.asInt());
        addCharacterExp(call, call.request["equipInstanceId"],
                        count.asInt() * ServerTables::getParameter(id, 0));
    }
}

void drinkTea(ServerCall& call) {
    if (call.request["id"].asString() != kTea) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    const int count = call.request["count"].asInt();
    useUp(call, kTea, count);
    refreshEnergy(call.player());
    add(call.player()["energy"], count * kEnergyOfTea);
    call.reply = ValueMap{{"energy", call.player()["energy"]}, {"num", count}};
}

const ServerFunctions kFunctions{
    {"useExpAddItem", readOneKind},
    {"useExpAddItemEx", readSeveralKinds},
    {"useSPAddItem", drinkTea},
};

}  // namespace
}  // namespace Orvanta
