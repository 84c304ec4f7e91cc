#include "testing/server/OtherPlayers.h"

#include <iomanip>

#include "core/base/ClampedNumbers.h"
#include "record/types/BattlePoint.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

ValueList getUnrankedRows(ServerCall& call, const std::string& boardId) {
    if (const ServerFunctions::Function list = ServerFunctions::find("board " + boardId)) {
        Value reply = std::exchange(call.reply, ValueMap());
        list(call);
        return std::exchange(call.reply, std::move(reply))["data"].asList();
    }
    ValueList rows;
    for (const auto& [account, score] : call.shared()["scores"][boardId].asMap())
        rows.push_back(makeBoardRow(call, account, score.asInt()));
    return rows;
}

}  // namespace

std::vector<std::string> getLineup(Value& player) {
    std::vector<std::string> ids;
    for (const Value& id : player["curRoleIdMap"]["0"]["roleIdList"].asList())
        if (player["characterEntMap"].asMap().contains(id.asString())) ids.push_back(id.asString());
    return ids;
}

int getTeamPower(Value& player) {
    int power = 0;
    for (const std::string& id : getLineup(player)) {
        Value of = getProperties(player, id);
        power = clampedSum(power, calcBattlePoint(of["atk"].asInt(), of["def"].asInt(), of["hp"].asInt(),
                                                  of["skill"].asInt()));
    }
    return power;
}

Value describeTeam(Value& player) {
    return describeTeam(player, getLineup(player));
}

Value describeTeam(Value& player, const std::vector<std::string>& characterIds) {
    Value team = ValueMap();
    for (int position = 1; const std::string& id : characterIds) {
        Value& fighter = team[std::to_string(position++)];
        fighter["charData"] = player["characterEntMap"][id];
        merge(fighter["charData"], getProperties(player, id));
        for (const auto& [slot, piece] : fighter["charData"]["equipMap"].asMap())
            if (player["equipMap"].asMap().contains(piece.asString()))
                fighter["equipMap"][piece.asString()] = player["equipMap"][piece.asString()];
    }
    return team;
}

ValueMap describePlayer(ServerCall& call, const std::string& account) {
    Value& player = call.playerOf(account);
    return {{"ac", account},
            {"name", player["recordName"]},
            {"icon", std::to_string(player["playerHeadIconIdx"].asInt())},
            {"level", player["teamLevel"]},
            {"power", getTeamPower(player)}};
}

std::string accountOfRecordId(const std::string& recordId) {
    return recordId.substr(recordId.rfind('_') + 1);
}

void sendMail(Value& player, const Letter& letter) {
    const auto time = static_cast<std::time_t>(now());
    std::tm day{};
    std::ostringstream date;
    date << std::put_time(localtime_r(&time, &day), "%Y-%m-%d");
    add(player["mailSn"], 1);
    const std::string id = "m" + std::to_string(100000 + player["mailSn"].asInt());
    player["mailDataMap"][id] = ValueMap{{"id", id},
                                         {"title", letter.title},
                                         {"desc", letter.text},
                                         {"sendBy", letter.sender},
                                         {"startTime", date.str()},
                                         {"reward", letter.rewards},
                                         {"mailType", letter.rewards.empty() ? 0 : 1}};
    player["waitingNotices"]["notify_newMail"] = "yes";
}

ValueList getBoardRows(ServerCall& call, const std::string& boardId) {
    ValueList rows = getUnrankedRows(call, boardId);
    std::ranges::stable_sort(rows, std::greater(), [](Value row) {
        return std::pair(row["score"].asInt(), -row["scoredAt"].asInt());
    });
    int rank = 0;
    for (Value& row : rows) row["rank"] = ++rank;
    return rows;
}

ValueMap makeBoardRow(ServerCall& call, const std::string& account, int score, int time) {
    Value& player = call.playerOf(account);
    return {{"recordId", player["record_id"]},
            {"name", player["recordName"]},
            {"iconId", std::to_string(player["playerHeadIconIdx"].asInt())},
            {"level", player["teamLevel"]},
            {"score", score},
            {"scoredAt", time}};
}

}  // namespace Orvanta
