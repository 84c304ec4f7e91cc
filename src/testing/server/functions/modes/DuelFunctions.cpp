// The boss duel: hit points that were lost stay lost.
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

void keepCharacters(Value& duel, Value& report) {
    for (auto [id, character] : report["pveDuelCharDataMap"].asMap()) {
        // Reports and replies name the id differently.
        character["charInstanceId"] = character["id"];
        duel["pveDuelCharDataMap"][id] = character;
    }
    duel["curDuelCharInstanceId"] = report["curDuelCharInstanceId"];
}

void loseDuel(ServerCall& call) {
    Value& duel = call.player()["duelData"];
    const std::string level = std::to_string(duel["curDuelLevel"].asInt());
    Value& stage = duel["pveDuelStageDataMap"][level];
    ValueList bosses = stage["bossDataList"].asList();
    if (bosses.empty()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    bosses.back()["bossLeftHp"] = call.request["BossLeftHp"];
    stage["bossDataList"] = bosses;
    keepCharacters(duel, call.request);
    call.reply = duel;
}

const ServerFunctions kFunctions{{"failDuel", loseDuel}};

}  // namespace
}  // namespace Orvanta
