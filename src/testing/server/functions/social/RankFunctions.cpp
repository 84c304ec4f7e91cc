// Leaderboards and their thumbs-ups.
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

// The only board whose thumbs-ups count as a favour for a guild; every other id counts as "user".
constexpr char kGuildBoard[] = "totalGuildPower";
// The same text is granted and sent in the reply, so the two can't differ.
constexpr char kThumbUpReward[] = "Copper_Coin:500";

// Whom the player has favoured today: "user" and "guild".
Value& getFavours(ServerCall& call) {
    Value& player = call.player();
    // Stores today and compares the day stored before. On a new day both favours become empty,
    // which means not yet given; on the same day they are kept. A guild and a user can thus each
    // be favoured on one day.
    if (std::exchange(player["thumbUpDay"], Value(player["countedDay"])) != player["countedDay"])
        player["thumbUp"] = ValueMap{{"user", ""}, {"guild", ""}};
    return player["thumbUp"];
}

Value& getFavour(ServerCall& call, const std::string& boardId) {
    return getFavours(call)[boardId == kGuildBoard ? "guild" : "user"];
}

void tellRows(ServerCall& call, const std::string& boardId, int start, int length) {
    ValueList page;
    for (Value& row : getBoardRows(call, boardId)) {
        // Ranks begin at 1 and "start" at 0, so a start of 10 with a length of 10 gives the ranks
        // 11 to 20. Subtracting start, rather than adding length to it, can't overflow when a huge
        // length is requested.
        const int place = row["rank"].asInt() - 1;
        if (place < start || place - start >= length) continue;
        row["thumbUpNum"] = call.shared()["thumbUps"][row["recordId"].asString()].asInt();
        row["thumbUp"] = row["recordId"] == getFavour(call, boardId);
        page.push_back(row);
    }
    call.reply["data"] = page;
}

void tellPage(ServerCall& call) {
    tellRows(call, call.request["leaderBoardId"].asString(), std::max(call.request["start"].asInt(), 0),
             call.request["length"].asInt());
}

void tellRankOf(ServerCall& call, const Value& recordId) {
    ValueList rows = getBoardRows(call, call.request["leaderBoardId"].asString());
    // Stays -1 when the board has no such row; otherwise the whole reply is replaced by rank and
    // score.
    call.reply["data"] = -1;
    for (Value& row : rows)
        if (row["recordId"] == recordId)
            call.reply = ValueMap{{"data", row["rank"]}, {"score", row["score"]}};
}

// The latest score replaces the one before, even when it is lower.
void takeScore(ServerCall& call) {
    call.shared()["scores"][call.request["leaderBoardId"].asString()][call.account()] = call.request["score"];
}

void listByPower(ServerCall& call) {
    ValueList rows;
    for (const std::string& account : call.listPlayers())
        rows.emplace_back(makeBoardRow(call, account, getTeamPower(call.playerOf(account))));
    call.reply["data"] = rows;
}

void thumbUp(ServerCall& call) {
    constexpr int kWholeBoard = 100;
    const std::string boardId = call.request["tp"].asString();
    const std::string target = call.request["tg"].asString();
    if (!std::exchange(getFavour(call, boardId), target).asString().empty())
        throw Refusal{ReturnCodes::RET_ALREADY_THUMB_UP};
    add(call.shared()["thumbUps"][target], 1);
    grant(call, kThumbUpReward);
    // This replaces the reply, including what grant may have put there, so tellRows must add its
    // rows afterwards.
    call.reply = ValueMap{{"reward", kThumbUpReward}, {"thumbUp", getFavours(call)}};
    tellRows(call, boardId, 0, kWholeBoard);
}

const ServerFunctions kFunctions{
    {"quinmark_getGlobalLeaderBoardData", tellPage},
    {"quinmark_getSelfRank", [](ServerCall& call) { tellRankOf(call, call.player()["record_id"]); }},
    {"quinmark_getSelfGuildRank", [](ServerCall& call) { tellRankOf(call, call.player()["guildId"]); }},
    {"quinmark_reportScore", takeScore},
    {"board totalFight", listByPower},
    {"thumbUp", thumbUp},
    {"record thumbUp", [](ServerCall& call) { call.reply["thumbUp"] = getFavours(call); }},
};

}  // namespace

}  // namespace Orvanta
