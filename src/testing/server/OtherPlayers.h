#pragma once

#include <string>
#include <vector>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// What players see of each other, and what they send each other.

// The characters in the main lineup, the leader first.
std::vector<std::string> getLineup(Value& player);
int getTeamPower(Value& player);
// That lineup for a fight against it: by position from 1, each with "charData" and "equipMap".
Value describeTeam(Value& player);
Value describeTeam(Value& player, const std::vector<std::string>& characterIds);
// "ac", "name", "icon", "level" and "power".
ValueMap describePlayer(ServerCall& call, const std::string& account);
// "name_1_mira" and "mira" both give "mira".
std::string accountOfRecordId(const std::string& recordId);

struct Letter {
    std::string title;
    std::string text;
    std::string sender;
    // "Gold_Coin:10,Ore_1:2".
    std::string rewards = {};
};
// What a mail that comes now bears.
std::string getMailDate();
// The player's next reply tells of it.
void sendMail(Value& player, const Letter& letter);

// Best first, each row with its "rank", counted from 1 and never shared: of equals the first to get there is
// ahead.
ValueList getBoardRows(ServerCall& call, const std::string& boardId);
// The row of a player for such a board. The time is when the score was reached.
ValueMap makeBoardRow(ServerCall& call, const std::string& account, int score, int time = 0);

}  // namespace Orvanta
