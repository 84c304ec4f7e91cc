// What items that are used up bring: a character's experience, or energy.
#include "app/start/BuildSwitches.h"
#include "core/base/ClampedNumbers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

// Uses up items from itemMap and turns them into a character's experience or the player's energy.
// Both ways of reading scrolls check the reader first, then pay, sum the experience and leave the
// levels to learn. The same level table feeds learn and the configuration sent to the game, so
// both count by the same numbers.
constexpr char kLevelsFile[] = "stand-in/tables/characterLevels.json";
constexpr char kTea[] = "Consumables_tea";
constexpr int kEnergyOfTea = 30;

void useUp(ServerCall& call, const std::string& itemId, int count) {
    // Keeps zero and negative counts away from pay and from the products that callers form
    // afterwards.
    if (count < 1) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    pay(call.player()["itemMap"][itemId], count, ReturnCodes::RET_NOT_ENOUGH_ITEM);
}

// What it takes to leave the present level, not a total since the first. Below 1 there is no
// further level: findReader then refuses, and the loop in learn ends.
int getNeededExp(Value& character) {
    Value row = ServerTables::findRow(kLevelsFile, "level", character["level"].asString());
    return row["exp"].asInt();
}

bool isAtTeamLevel(ServerCall& call, Value& character) {
    return character["level"].asInt() >= call.player()["teamLevel"].asInt();
}

// Nobody reads in vain: refuses who stands at the team's level, or at the highest.
Value& findReader(ServerCall& call, const Value& characterId) {
    Value& character = findCharacter(call, characterId.asString());
    if (isAtTeamLevel(call, character) || getNeededExp(character) < 1) throw Refusal{ReturnCodes::RET_NOT_OK};
    return character;
}

// Who reaches the team's level stops one short of the next.
void learn(ServerCall& call, Value& character, int gain) {
    Value& experience = character["exp"];
    add(experience, gain);
    // With 80 experience, a gain of 150 and needs of 100 and then 120, the character has 230,
    // rises with 130 left, and rises again with 10 left. If the team's level allows just the first
    // rise, the 130 are cut to 119 and the rest is lost.
    for (int need = getNeededExp(character); need > 0 && experience.asInt() >= need;
         need = getNeededExp(character)) {
        if (isAtTeamLevel(call, character)) {
            experience = need - 1;
            break;
        }
        add(experience, -need);
        add(character["level"], 1);
    }
    merge(call.reply, ValueMap{{"level", character["level"]}, {"exp", experience}});
    tellProperties(call, character["id"].asString());
}

void useUpScrolls(ServerCall& call, const std::string& itemId, int count) {
    if (!itemId.starts_with("Consumables_exp")) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    useUp(call, itemId, count);
    call.reply["exp_map"][itemId] = call.player()["itemMap"][itemId];
}

// The older window counts every scroll alike.
void readOneKind(ServerCall& call) {
    Value& reader = findReader(call, call.request["characterId"]);
    const int count = call.request["count"].asInt();
    useUpScrolls(call, call.request["id"].asString(), count);
    // Clamped, since a large count times the worth of a scroll could overflow an int.
    learn(call, reader, clampedProduct(count, getExpScrollExp()));
    call.reply["num"] = count;
}

// Its body is that of a reinforcement.
void readSeveralKinds(ServerCall& call) {
    Value& reader = findReader(call, call.request["equipInstanceId"]);
    int experience = 0;
    // An id's worth is the parameter of the same name. Two scrolls of 100 and one of 500 give 700,
    // learned in one go.
    for (const auto& [id, count] : call.request["materialMap"].asMap()) {
        useUpScrolls(call, id, count.asInt());
        experience = clampedSum(experience, clampedProduct(count.asInt(), ServerTables::getParameter(id, 0)));
    }
    learn(call, reader, experience);
}

void drinkTea(ServerCall& call) {
    if (call.request["id"].asString() != kTea) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    const int count = call.request["count"].asInt();
    useUp(call, kTea, count);
    // Comes before the tea is added, so the energy in the reply holds both changes. Three teas add
    // 90.
    refreshEnergy(call.player());
    add(call.player()["energy"], count * kEnergyOfTea);
    call.reply = ValueMap{{"energy", call.player()["energy"]}, {"num", count}};
}

void tellLevels(ServerCall& call) {
    const Value& levels = ServerTables::readJson(kLevelsFile);
    for (Value row : levels.asList()) call.reply["charExpConfig"][row["level"].asString()] = row["exp"];
}

const ServerFunctions kFunctions{
    {"config characterLevels", tellLevels},
    {"useExpAddItem", readOneKind},
    {"useExpAddItemEx", readSeveralKinds},
    {"useSPAddItem", drinkTea},
};

}  // namespace
}  // namespace Orvanta
