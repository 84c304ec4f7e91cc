// Rewards that a player claims once, and the state of the events.
#include "stages/MainRoad.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

const std::map<std::string, std::string> kCodes{
    {"WELCOME", "Gold_Coin:100,Copper_Coin:5000"},
    {"FRIENDS",
     "Fragment_MASTER_1:20,Fragment_Girl_by:20,Fragment_ASSA_1:20,Fragment_Aid_Sentry:10,Advance_jade:3"},
    {"STEEL", "Ore_2:5,Consumables_sweep:3"},
};

void redeem(ServerCall& call) {
    const auto code = kCodes.find(call.request["code"].asString());
    if (code == kCodes.end()) throw Refusal{StandInCodes::kUnknownCode};
    if (std::exchange(call.player()["redeemedCodes"][code->first], true).asBool())
        throw Refusal{StandInCodes::kClaimedAlready};
    grant(call, code->second);
}

void claimFirstClear(ServerCall& call) {
    const std::string name = call.request["stageName"].asString();
    Value& progress = call.player()["recordInfos"][name];
    if (progress["passLevel"].asInt() < 1) throw Refusal{StandInCodes::kNotPassed};
    if (std::exchange(progress["extra_reward"], 1).asInt() != 0) throw Refusal{StandInCodes::kClaimedAlready};
    Value stage = ServerTables::findStage(name);
    // A hard stage without a file of its own is the normal one.
    if (stage.isNone()) stage = ServerTables::findStage(stageOfRecordId(name));
    const std::string rewards = stage["extraPassReward"].asString();
    if (rewards.empty()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    grant(call, rewards);
}

void tellSevenDayTargets(ServerCall& call) {
    call.reply = call.player()["sevenDayTargetData"].asMap();
}

const ServerFunctions kFunctions{
    {"redeemCodeReward", redeem},
    {"stage/extraReward", claimFirstClear},
    {"openSevenDayTarget", tellSevenDayTargets},
};

}  // namespace
}  // namespace Orvanta
