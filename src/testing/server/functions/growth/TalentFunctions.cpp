// The talents: activated one after another, each for a point and copper.
#include "core/base/FindRecord.h"
#include "testing/server/PropertySource.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

// Null when it has become active, else what stands in the way.
const char* activateNext(Value& player) {
    // "index" is the number of active talents and so also the place of the next one in the list.
    // Talents can therefore be activated in the list's order only.
    Value& talent = player["talent"];
    const Value& nodes = ServerTables::readJson("data/talent/talent.json");
    const Value* node = findRecordAt(nodes.asList(), talent["index"].asInt());
    // Reached when the last talent is active, which also ends the loop of activateAll.
    if (!node) return ReturnCodes::RET_DATA_ERROR;
    if (talent["points"].asInt() < 1) return ReturnCodes::RET_NOT_ENOUGH_COST;
    const int cost = memberOf(*node, "cost").asInt();
    // Last of the checks; nothing has been changed up to here, so a refusal leaves the player as
    // he was.
    if (player["copper"].asInt() < cost) return ReturnCodes::RET_NOT_ENOUGH_SILVER;
    add(player["copper"], -cost);
    add(talent["points"], -1);
    add(talent["index"], 1);
    // The sums are kept in the talent record itself, where kTalents reads them. With 250 copper, 3
    // points and index 2, a cost of 100 leaves 150 copper, 2 points and index 3.
    for (const char* stat : {"atk", "def", "hp", "skill"}) add(talent[stat], memberOf(*node, stat).asInt());
    return nullptr;
}

void tellTalents(ServerCall& call) {
    call.reply["talent"] = call.player()["talent"];
    call.reply["extra"]["copper"] = call.player()["copper"];
    tellAllProperties(call);
}

void activateOne(ServerCall& call) {
    if (const char* obstacle = activateNext(call.player())) throw Refusal{obstacle};
    tellTalents(call);
}

void activateAll(ServerCall& call) {
    // The first attempt is reported if it fails. After one success, an obstacle just ends the
    // loop. Each round uses up a point, so the loop comes to an end.
    if (const char* obstacle = activateNext(call.player())) throw Refusal{obstacle};
    while (!activateNext(call.player())) continue;
    tellTalents(call);
}

// Leaves the character out of account: the talents give the same properties to each one.
const PropertySource kTalents([](const Value& player, const Value&) {
    return PropertySource::read(memberOf(player, "talent"));
});

const ServerFunctions kFunctions{{"activeTalent", activateOne}, {"oneKeyActiveTalent", activateAll}};

}  // namespace

}  // namespace Orvanta
