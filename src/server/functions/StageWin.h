#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/pending/BattleReport.h"

namespace Orvanta {

// The report of the battle that has just been won, with all that waits in `RecordHelper`.
BattleReport describeStageWin(int stars);
// The player's gold and copper after such a report, for `BattleReport::numbers`, with rewards that the server
// adds by itself. Empty when there is no money in it.
std::map<std::string, int> foretellMoney(const std::vector<std::string>& rewards);
// The stage of the session, and the enemies killed in it.
void reportWinToActivities();
// Applies the reply to the report of a win, and tells the activities all that the battle has achieved.
void takeStageSuccess(const std::string& body);

}  // namespace Orvanta
