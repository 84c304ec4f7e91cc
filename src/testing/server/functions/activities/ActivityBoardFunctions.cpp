#include "record/types/ActivityType.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerCall.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/ActivityRules.h"

namespace Orvanta {

// The leaderboard of the draws; the arena's event has the ranks of the arena.

namespace {

constexpr int kPointsOfTownspersonLevel = 4;

void listByGachaScore(ServerCall& call) {
    ValueList rows;
    for (const std::string& account : call.listPlayers()) {
        Value& player = call.playerOf(account);
        Value* activity = findRankedActivity(player, ActivityType::GachaScore);
        Value base = activity ? (*activity)["base"] : Value();
        const int score = player["isTownsperson"].asBool()
                              ? player["teamLevel"].asInt() * kPointsOfTownspersonLevel
                              : base["progress"].asInt();
        if (score > 0) rows.emplace_back(makeBoardRow(call, account, score, base["progressAt"].asInt()));
    }
    call.reply["data"] = rows;
}

const ServerFunctions kFunctions{{"board activityGachaScore", listByGachaScore}};

}  // namespace

}  // namespace Orvanta
