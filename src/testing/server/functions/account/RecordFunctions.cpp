// Entering a game server, and what it keeps of the player.
#include "engine/base/Clock.h"
#include "testing/server/JsonText.h"
#include "testing/server/PendingOperations.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/Settlement.h"

namespace Orvanta {
namespace {

constexpr int kServers = 12;

void tellRecord(ServerCall& call) {
    Settlement::settleAll(call);
    Value& player = call.player();
    refreshEnergy(player);
    player["serverCurTime"] = static_cast<int>(now());
    call.reply = player;
    for (const auto& [id, character] : player["characterEntMap"].asMap()) tellProperties(call, id);
    ServerFunctions::runAll("record ", call);
}

void enter(ServerCall& call) {
    call.checkPassword();
    const int serverId = call.request["gs_id"].asInt();
    if (serverId < 1 || serverId > kServers) throw Refusal{ReturnCodes::RET_ERROR_SERVER_ID};
    call.login(call.request["ac"].asString(), serverId);
    applyOperations(call);
    tellRecord(call);
}

void takeOperations(ServerCall& call) {
    applyOperations(call);
    raiseSkills(call);
    refreshEnergy(call.player());
    call.reply["curEnergy"] = call.player()["energy"];
    for (const auto& [id, character] : call.player()["characterEntMap"].asMap()) tellProperties(call, id);
}

// Takes off what the player doesn't own.
void repair(ServerCall& call) {
    for (Value error : call.request["errInfos"].asList()) {
        Value& character = findCharacter(call, error["err_info"].asString());
        if (error["tp"].asString() == "policy") character["policyContentMaps"] = ValueList();
        if (error["tp"].asString() != "equip") continue;
        ValueMap worn;
        for (const auto& [slot, id] : character["equipMap"].asMap()) {
            if (call.player()["equipMap"].asMap().contains(id.asString())) worn[slot] = id;
        }
        character["equipMap"] = worn;
    }
}

void tellTime(ServerCall& call) {
    call.reply["time"] = static_cast<int>(now());
}

// The packaged tables hold. The game asks once after each login: the time for the server's greeting.
void tellConfiguration(ServerCall& call) {
    call.player();
    const ValueMap greeting{{"maxShowTimes", 1}, {"showType", 0}, {"msg", "Wolves at the river!"}};
    call.reply["notifyInfoMap"]["systemBroadcast"] =
        jsonOfValue(ValueMap{{"dataMap", ValueMap{{"1", greeting}}}});
    ServerFunctions::runAll("config ", call);
}

void tellNumbers(ServerCall& call) {
    Value& numbers = call.reply["commonFloatFactor"];
    const Value& table = ServerTables::readJson("data/common/commonFloatFactor.json");
    for (Value number : table.asList()) numbers[number["id"].asString()] = number["value"];
}

void answerCustomMessage(ServerCall& call) {
    const ServerFunctions::Function answer =
        ServerFunctions::find("custom " + call.request["msg_id"].asString());
    if (!answer) throw Refusal{ReturnCodes::RET_NOT_OK};
    answer(call);
}

void takeReport(ServerCall& call) {
    takeProgress(call.player(), call.request);
}

// The game asks when it opens a window whose counter a new day sets back.
void tellDailyTimes(ServerCall& call) {
    call.reply["CoinRaidEnterTimes"] = call.player()["coinRaidEnterTimes"].asInt();
    call.reply["ExpRaidEnterTimes"] = call.player()["expRaidEnterTimes"].asInt();
}

const ServerFunctions kFunctions{
    {"loginServer", enter},
    {"getAllRecord", tellRecord},
    {"repair", repair},
    {"mopelCheckTime", tellTime},
    {"initConfig", tellConfiguration},
    {"config numbers", tellNumbers},
    {"on_custom", answerCustomMessage},
    {"getCoinRaidTimes", tellDailyTimes},
    {"getExpRaidTimes", tellDailyTimes},
    {"uploadCacheWebserversOper", takeOperations},
    {"uploadFuncUnlockStatus", takeReport},
    {"uploadGuideStatus", takeReport},
    {"uploadStatisticsData", takeReport},
    {"uploadAch", takeReport},
    {"uploadAchForDM", takeReport},
};

}  // namespace
}  // namespace Orvanta
