#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerCall.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/ActivityRules.h"

namespace Orvanta {

// The leaderboards of the activities.

namespace {

constexpr int kPointsOfTownspersonLevel = 4;
constexpr int kArenaRows = 20;

void listByGachaScore(ServerCall& call) {
    ValueList rows;
    for (const std::string& account : call.listPlayers()) {
        Value& player = call.playerOf(account);
        Value* activity = findRunningActivity(player, ActivityType::GachaScore);
        const int drawn = activity ? (*activity)["base"]["progress"].asInt() : 0;
        const int score = player["isTownsperson"].asBool()
                              ? player["teamLevel"].asInt() * kPointsOfTownspersonLevel
                              : drawn;
        if (score > 0) rows.emplace_back(makeBoardRow(call, account, score));
    }
    call.reply["data"] = rows;
}

// By their teams' power; made-up fighters fill the board. Rows count from 0, the own rank from 1.
void tellArenaEvent(ServerCall& call) {
    ValueList rows = getBoardRows(call, "totalFight");
    while (std::ssize(rows) < kArenaRows)
        rows.push_back(ValueMap{{"name", "Squire " + std::to_string(rows.size() + 1)},
                                {"iconId", "0"},
                                {"score", rows.back()["score"].asInt() * 9 / 10}});
    ValueList page;
    for (int rank = 0; rank < std::ssize(rows); ++rank) {
        Value& row = rows[rank];
        row["rank"] = rank;
        row["power"] = row["score"].asInt();
        if (row["recordId"] == call.player()["record_id"])
            call.reply = ValueMap{{"selfRank", rank + 1}, {"selfScore", row["score"]}};
        if (rank >= call.request["start"].asInt() && rank < call.request["end"].asInt()) page.push_back(row);
    }
    call.reply["rankInfo"] = page;
}

const ServerFunctions kFunctions{
    {"board activityGachaScore", listByGachaScore},
    {"getRankRange", tellArenaEvent},
};

}  // namespace

}  // namespace Orvanta
