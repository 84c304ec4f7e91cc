// What the game reports of the player's characters.
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

void takeLevel(ServerCall& call) {
    const std::string id = call.request["id"].asString();
    Value& character = findCharacter(call, id);
    character["level"] = call.request["level"];
    character["exp"] = call.request["exp"].asInt();
    tellProperties(call, id);
}

void takeCharacter(ServerCall& call) {
    findCharacter(call, call.request["id"].asString()) = call.request["charData"];
}

// The character that a new player has chosen, and what came with it.
void takeFirstCharacter(ServerCall& call) {
    takeGains(call.player(), call.request);
    call.player()["firstRoleId"] = call.request["firstRoleId"];
    call.reply["curCopper"] = call.player()["copper"];
    call.reply["curGold"] = call.player()["gold"];
}

void takeChart(ServerCall& call) {
    takeGains(call.player(), call.request);
}

const ServerFunctions kFunctions{
    {"updateCharLevAndExp", takeLevel},
    {"total_uploadRoleData", takeCharacter},
    {"uploadFirstRole", takeFirstCharacter},
    {"unlockPolicy", takeChart},
};

}  // namespace
}  // namespace Orvanta
